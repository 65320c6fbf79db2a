/** Names of the fields of an address. */
export const ADDRESS_FIELDS = {
  ADDRESS_LINE_ONE: 'address1',
  ADDRESS_LINE_TWO: 'address2',
  ADDRESS_LINE_THREE: 'address3',
  CITY: 'city',
  FIRST_NAME: 'first_name',
  INSTRUCTIONS: 'instructions',
  LAST_NAME: 'last_name',
  PHONE_NUMBER: 'phone_number',
  POSTAL_CODE: 'postal_code',
  PROVINCE: 'province',
} as const;

export const COUNTRIES = { USA: 'USA', CAN: 'CAN' } as const;
export const COUNTRY_PHONE_PREFIXES = { USA: '+1', CAN: '+1' };

/** First letters of the postal codes that the shop doesn't serve. */
export const UNSUPPORTED_POSTAL_CODE_PREFIXES = ['G', 'H', 'J'];

interface NamedValue {
  name: string;
  value: string;
}

const listed = (names: Record<string, string>): NamedValue[] =>
  Object.entries(names).map(([value, name]) => ({ name, value }));

/** The lists that an address form offers: the configuration's `provinceOptions` names one. */
export const values = {
  provinces: listed({
    ON: 'Ontario',
    QC: 'Quebec',
    BC: 'British Columbia',
    AB: 'Alberta',
    MB: 'Manitoba',
    SK: 'Saskatchewan',
    NS: 'Nova Scotia',
    NB: 'New Brunswick',
    NL: 'Newfoundland and Labrador',
    PE: 'Prince Edward Island',
    NT: 'Northwest Territories',
    YT: 'Yukon',
    NU: 'Nunavut',
  }),
  states: listed({
    AL: 'Alabama',
    AK: 'Alaska',
    AZ: 'Arizona',
    AR: 'Arkansas',
    CA: 'California',
    CO: 'Colorado',
    CT: 'Connecticut',
    DE: 'Delaware',
    DC: 'District of Columbia',
    FL: 'Florida',
    GA: 'Georgia',
    HI: 'Hawaii',
    ID: 'Idaho',
    IL: 'Illinois',
    IN: 'Indiana',
    IA: 'Iowa',
    KS: 'Kansas',
    KY: 'Kentucky',
    LA: 'Louisiana',
    ME: 'Maine',
    MD: 'Maryland',
    MA: 'Massachusetts',
    MI: 'Michigan',
    MN: 'Minnesota',
    MS: 'Mississippi',
    MO: 'Missouri',
    MT: 'Montana',
    NE: 'Nebraska',
    NV: 'Nevada',
    NH: 'New Hampshire',
    NJ: 'New Jersey',
    NM: 'New Mexico',
    NY: 'New York',
    NC: 'North Carolina',
    ND: 'North Dakota',
    OH: 'Ohio',
    OK: 'Oklahoma',
    OR: 'Oregon',
    PA: 'Pennsylvania',
    RI: 'Rhode Island',
    SC: 'South Carolina',
    SD: 'South Dakota',
    TN: 'Tennessee',
    TX: 'Texas',
    UT: 'Utah',
    VT: 'Vermont',
    VA: 'Virginia',
    WA: 'Washington',
    WV: 'West Virginia',
    WI: 'Wisconsin',
    WY: 'Wyoming',
  }),
};
