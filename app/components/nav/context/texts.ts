import { wording } from '../../../shell/wording';
import { texts as above } from '../texts';

export const texts = wording(
  {
    km: 'km',
    m: 'm',
    selectModeOfShopping: 'Select mode of shopping',
  },
  above,
);
