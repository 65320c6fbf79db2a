/*
 * Shows one saved list with its tools, its table of items and a bar of actions for the ticked
 * lines. The list is looked up by id on each render, so changes made through the list service
 * appear without a reload, and a missing list leads to the page of all lists. The content
 * component owns the selection and passes the same object to the table, which changes it, and to
 * the bar, which reads and clears it. Both ways of removing items run through one function there,
 * which blocks the buttons in the meantime.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { CartAnalytics } from '../../../analytics/service/cartAnalytics';
import { ContinueShoppingLink } from '../../../shared/display/ContinueShoppingLink';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { ariaDisabled } from '../../../shared/kit/ariaDisabled';
import { Button } from '../../../shared/kit/Button';
import type { Id } from '../../../shared/records/common';
import type { ListItem, SavedList } from '../../../shared/records/savedList';
import { useServices } from '../../../shell/services';
import { useAccountHeading } from '../../account/frame/accountPage';
import { useFocusOnRemoval } from '../../cart/controls/useFocusOnRemoval';
import { getItemLabel } from '../../product/options/configurationText';
import type { CatalogCategory } from '../../shop/categories/categoryTree';
import { ListAnnouncer } from './ListAnnouncer';
import { ListLines } from './ListLines';
import { ListName } from './ListName';
import { isAvailable } from './listItems';
import './ListPage.css';
import { ListPrintService } from '../print/listPrintService';
import { SelectedLines } from './selectedLines';
import { texts } from './texts';

interface ListPageProps {
  id: Id;
  categories: readonly CatalogCategory[];
}

/** Page of a saved list. Redirects to all lists if the list is deleted elsewhere. */
export const ListPage = observer(function ListPage({ id, categories }: ListPageProps) {
  const { list, router } = useServices();
  const shown = list.find(id);
  // The effect depends on this boolean and not on the list, which is replaced on each update. So
  // it runs when the list disappears, not after every change of a quantity.
  const isDeleted = !shown;
  useAccountHeading(shown?.name);
  useEffect(() => {
    // Keeps the dialog open that explains why.
    if (isDeleted) void router.stateService.go('lists', {}, { location: 'replace', custom: { keepDialogs: true } });
  }, [isDeleted, router]);
  return shown && <ListContent list={shown} categories={categories} />;
});

const ListContent = observer(function ListContent(props: { list: SavedList; categories: readonly CatalogCategory[] }) {
  const { list, categories } = props;
  const services = useServices();
  const { config, get } = services;
  const { click } = useAnalyticsProps();
  // Created by a function, so that there is one selection for the life of the component and not a
  // new object on each render.
  const [selected] = useState(() => new SelectedLines());
  const [isRemoving, setRemoving] = useState(false);
  // A line with quantity 0 can still be in `list.items` but counts as gone: it is neither shown
  // nor printed, and a list with only such lines shows the text for an empty list.
  const items = list.items.filter(({ quantity }) => quantity > 0);
  const unavailable = items.filter((item) => !isAvailable(item, config));

  // The selection is cleared only after the removal, so the bar with its loading label stays
  // visible until then. All ticks are cleared, also when the items came from the button for
  // unavailable ones.
  async function remove(removed: readonly ListItem[]) {
    setRemoving(true);
    await services.list.removeItems(removed, list);
    selected.clear();
    setRemoving(false);
  }

  return (
    <div className="saved-list">
      <ListAnnouncer />
      <div className="saved-list-tools">
        <ListName list={list} />
        {unavailable.length > 0 && (
          <Button
            variant="outline"
            size="small"
            disabled={isRemoving}
            {...click('account list remove unavailable button', 'click')}
            onClick={() => void remove(unavailable)}
          >
            {texts.removeUnavailableItems}
          </Button>
        )}
        {items.length > 0 && (
          <Button
            variant="outline"
            size="small"
            iconBefore="icon-print"
            {...click('List View Print Button', 'click')}
            onClick={() => void get(ListPrintService).printList(items, list.name)}
          >
            {texts.print}
          </Button>
        )}
      </div>
      {items.length ? (
        <ListLines listId={list.id} {...{ items, categories, selected }} />
      ) : (
        <>
          <p>{texts.noProductsInList}</p>
          <ContinueShoppingLink {...click('account list continue shopping button', 'click')}>
            {texts.continueShopping}
          </ContinueShoppingLink>
        </>
      )}
      {items.some((item) => selected.has(item)) && (
        <SelectionActions {...{ list, selected, isRemoving }} onRemove={(some) => void remove(some)} />
      )}
    </div>
  );
});

interface SelectionActionsProps {
  /**
   * The whole list, not only the displayed items: `addToCart` takes the positions for analytics
   * from it.
   */
  list: SavedList;
  selected: SelectedLines;
  /**
   * Also true while unavailable items are being removed through the button above the table.
   */
  isRemoving: boolean;
  onRemove: (items: readonly ListItem[]) => void;
}

/** Actions for the selected lines. */
const SelectionActions = observer(function SelectionActions({
  list,
  selected,
  isRemoving,
  onRemove,
}: SelectionActionsProps) {
  const services = useServices();
  const { auth, config, rootScope } = services;
  const { click } = useAnalyticsProps();
  // The bar disappears when its last selected line is gone, and the focused button with it, so the
  // focus has to be moved elsewhere.
  const bar = useFocusOnRemoval<HTMLDivElement>();
  const { addToCartButtonLabel, addToListButtonLabel, addToOrderButtonLabel, loadingRemove, removeFromList } = texts;
  // Applies only outside the in-store intent. In a store the label for the shopping list wins,
  // even while an order is being modified.
  const addLabel = rootScope.modifyingOrder ? addToOrderButtonLabel : addToCartButtonLabel;
  // Evaluated on click, so it returns the current items with their newest quantities, in the order
  // of the list. Lines with quantity 0 are left out even if they are still ticked.
  const getSelectedItems = () => list.items.filter((item) => item.quantity > 0 && selected.has(item));

  // Takes the items before the selection is cleared, so clearing it right after the start of the
  // request doesn't affect what goes into the cart. The announcement waits for success; after a
  // failure there is none, and the ticks don't come back. Analytics gets each item's index in the
  // whole list: if only the third line is ticked, it is logged with position 2, not 0.
  function addToCart() {
    const location = config.analyticsSourceKeys.saveForLaterLists;
    const items = getSelectedItems();
    for (const item of items)
      services.get(CartAnalytics).addItem(item.store_product, item.quantity, list.items.indexOf(item), location, {});
    services.cartService.loadListToCart(items).then(
      () => services.list.announce(texts.aria.lineAdded, ...items.map(getItemLabel)),
      () => {},
    );
    selected.clear();
  }

  return (
    <div ref={bar} className="saved-list-ticked">
      <Button {...click('account list add to cart button', 'click')} onClick={addToCart}>
        {auth.getContext().intent === 'instore' ? addToListButtonLabel : addLabel}
      </Button>
      <Button
        variant="outline"
        {...ariaDisabled(isRemoving)}
        {...click('account list remove from list button', 'click')}
        onClick={() => onRemove(getSelectedItems())}
      >
        {isRemoving ? loadingRemove : removeFromList}
      </Button>
    </div>
  );
});
