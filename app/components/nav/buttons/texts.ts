import { wording } from '../../../shell/wording';
import { texts as above } from '../texts';

export const texts = wording(
  {
    aria: {
      cartButton: 'Open cart: There are ${itemCount} items totalling $${itemTotal} in your ${context}',
      cartIconButton: 'Open cart: There are ${itemCount} items in your ${context}',
    },
  },
  above,
);
