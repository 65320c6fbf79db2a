import type { UserAddress } from '../../../../shared/records/user';

/** An address as the maker's location service suggests it, for a field that begins with what is known. */
export function addressOption({ address1 = '', city = '', province = '', postal_code = '' }: UserAddress) {
  if (!postal_code) return undefined;
  const town = [city, province].filter(Boolean).join(', ');
  if (address1 && city && province)
    return {
      label: `${address1}, ${town} ${postal_code}`,
      value: {
        label: address1,
        detail: `${town} ${postal_code}`,
        location_type: 'address',
        location: { address_line_1: address1, city, state: province, zip_code: postal_code },
      },
    };
  return {
    label: [postal_code, town].filter(Boolean).join(' '),
    value: { label: postal_code, detail: town, location_type: 'postal_code', location: { zip_code: postal_code } },
  };
}
