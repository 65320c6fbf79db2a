/*
 * Puts two texts for product lists on top of the shell's.
 */
import { texts as above } from '../../shell/texts';
import { wording } from '../../shell/wording';

export const texts = wording(
  {
    noProductsInList: 'There are no products in your list.',
    print: 'Print',
  },
  above,
);
