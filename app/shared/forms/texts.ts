import { texts as above } from '../../shell/texts';
import { wording } from '../../shell/wording';

export const texts = wording(
  {
    preferredPhoneNumber: 'Preferred phone number',
    selectAProvince: 'Select a state',
  },
  above,
);
