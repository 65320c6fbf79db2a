import { wording } from '../../../../shell/wording';
import { texts as above } from '../texts';

export const texts = wording(
  {
    addItemsToOrder: 'Add Items To Order',
    discardChangesQuestion: 'The changes to this order have not been saved.',
    keepEditing: 'Keep Editing',
    newItemsAppended: 'New items have been appended to the below list',
    orderEditItemsFor: 'Edit Items For',
    orderModifiedSuccess: 'Your order has been modified',
  },
  above,
);
