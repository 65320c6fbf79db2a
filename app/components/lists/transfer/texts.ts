import { wording } from '../../../shell/wording';
import { texts as above } from '../../cart/texts';

export const texts = wording(
  {
    cartListTransfer: 'Change how you shop',
  },
  above,
);
