import { wording } from '../../../../shell/wording';
import { texts as above } from '../texts';

export const texts = wording(
  {
    deleteCreditCardMessage: 'Are you sure you want to delete your credit card ending with <b>${digits}</b>?',
  },
  above,
);
