/*
 * Supplies the default wording of `Price` and `ProductPrice`; texts such as `or`, which
 * `ProductPrices` uses, come from the parent texts.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

export const texts = defineTexts(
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
  parentTexts,
);
