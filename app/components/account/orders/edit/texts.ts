/*
 * Supplies the wording of the order editor. Its own table and the table of the parent folder go to
 * `defineTexts` together, so the editor can import one object. Messages about a change that ended
 * or happened elsewhere say what was saved, and so must stay in step with the code that shows
 * them.
 */
import { defineTexts } from '../../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

/**
 * `${products}` and `${item}` must stay in plain quotes: a template literal would evaluate them
 * here, where no such variables exist.
 */
export const texts = defineTexts(
  {
    addItemsToOrder: 'Add Items To Order',
    discardChangesQuestion: 'The changes to this order have not been saved.',
    keepEditing: 'Keep Editing',
    newItemsAppended: 'New items have been appended to the below list',
    nothingAppended:
      'Nothing has been added to your order, because its change has ended on another device or page. What you chose may have been taken along there.',
    notReadyInTime:
      'These products can’t be ready at the time of your order: ${products}. Please choose a later time or remove them. Nothing has been saved yet.',
    orderChangedElsewhere:
      'This order was changed elsewhere meanwhile, and nothing has been saved yet. Please look it over and save your changes again.',
    orderEditItemsFor: 'Edit Items For',
    orderModifiedSuccess: 'Your order has been modified',
    removeBeforeSaving: 'Remove ${item} from your order?',
  },
  parentTexts,
);
