import { wording } from '../../../shell/wording';
import { texts as above } from '../../lists/saved/texts';

export const texts = wording(
  {
    addXItem: 'Add ${itemCount} Item',
    addXItems: 'Add ${itemCount} Items',
  },
  above,
);
