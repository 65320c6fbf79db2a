import { wording } from '../../../shell/wording';
import { texts as above } from '../texts';

export const texts = wording(
  {
    cartListTransfer: 'Change how you shop',
    inStoreList: 'In-Store List',
    shoppingCart: 'Shopping Cart',
  },
  above,
);
