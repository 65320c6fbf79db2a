import { wording } from '../../../shell/wording';
import { texts as above } from '../texts';

export const texts = wording(
  {
    productPrice: {
      ebt: ', EBT',
      loyaltyBaseSuffix: 'or',
      loyaltyTooltip: 'Exclusive deals for loyalty members',
      quantitySeparator: 'for',
      screenReaderLabelBase: 'Original price:',
      screenReaderLabelSale: 'Current price:',
    },
  },
  above,
);
