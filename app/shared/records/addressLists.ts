/*
 * Provides the province and state options for address forms and turns a user's location into a
 * code. Both lists are built once, when the module loads. `provinceCode` prefers a non-empty
 * `province_short`; otherwise it searches the states by name, so "Texas" gives "TX", and a value
 * that matches no state name is returned unchanged.
 */
import type { UserContext } from './user';

interface NamedValue {
  name: string;
  value: string;
}

/**
 * Swaps each pair, because the maps are keyed by code: `{ ON: 'Ontario' }` becomes `{ name:
 * 'Ontario', value: 'ON' }`. Options keep the order in which the keys are written, so reordering a
 * map reorders its list.
 */
const listed = (names: Record<string, string>): NamedValue[] =>
  Object.entries(names).map(([value, name]) => ({ name, value }));

/** Options of address forms. `config.provinceOptions` selects the list. */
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

/** Returns the province code. Geocoded locations may have the long name in `province`. */
export const provinceCode = ({ province, province_short }: UserContext) =>
  province_short || (values.states.find(({ name }) => name === province)?.value ?? province);
