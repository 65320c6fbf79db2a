import type { UserAddress } from '../../../../shared/records/user';

/** Converts an address to a suggestion of Trellisco's location service, as the initial value of the field. */
export function addressOption({ address1 = '', city = '', province = '', postal_code = '' }: UserAddress) {
  if (!postal_code) return undefined;
  const cityLabel = [city, province].filter(Boolean).join(', ');
  if (address1 && city && province)
    return {
      label: `${address1}, ${cityLabel} ${postal_code}`,
      value: {
        label: address1,
        detail: `${cityLabel} ${postal_code}`,
        location_type: 'address',
        location: { address_line_1: address1, city, state: province, zip_code: postal_code },
      },
    };
  return {
    label: [postal_code, cityLabel].filter(Boolean).join(' '),
    value: { label: postal_code, detail: cityLabel, location_type: 'postal_code', location: { zip_code: postal_code } },
  };
}
