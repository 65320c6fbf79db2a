import type { UserAddress } from '../records/user';

/** "Chapel Hill, NC 27514"; missing parts are left out. */
export const cityLine = ({ city, province, postal_code }: Pick<UserAddress, 'city' | 'province' | 'postal_code'>) =>
  [city, [province, postal_code].filter(Boolean).join(' ')].filter(Boolean).join(', ');
