import { wording } from '../../../shell/wording';
import { texts as above } from '../texts';

export const texts = wording(
  {
    myHomeStore: 'My Home Store',
    setAsHomeStore: 'Set as Home Store',
    storePhoneNumber: 'Phone: ${number}',
  },
  above,
);
