/*
 * Connects the list menu to the cart: sorting goes through a modal and back to the parent by
 * `onSort`, while emptying, unchecking and deleting go to `cartService`. The current sort is owned
 * by the parent, and it also selects which prepared groups and products of `review` the menu
 * receives.
 */
import { observer } from 'mobx-react-lite';
import { useServices } from '../../../shell/services';
import type { CartReview } from '../core/cartReview';
import { getListSortOptions, type ListSort } from '../core/listSorts';
import { SideCartSubMenu } from './SideCartSubMenu';
import { SideCartSortModalService } from './sideCartSortModalService';

interface ListActionsProps {
  review: CartReview;
  sort: ListSort;
  onSort: (sort: ListSort) => void;
}

/** Menu with the actions for the entire in-store list. */
export const ListActions = observer(function ListActions({ review, sort, onSort }: ListActionsProps) {
  const { cartService, get, offline } = useServices();
  const sideCartSortModalService = get(SideCartSortModalService);
  const sortOptions = getListSortOptions();
  // A rejected modal promise is swallowed, which leaves the sort as it was.
  const chooseSort = () =>
    sideCartSortModalService.open({ sortOptions, sort }).then(
      (chosen) => onSort(chosen.sort),
      () => {},
    );
  // Offline, the menu is told that 0 items are checked, whatever the cart holds.
  return (
    <SideCartSubMenu
      sortList={chooseSort}
      currentSortType={sortOptions.find(({ value }) => value === sort)?.name}
      emptyList={() => void cartService.clear()}
      deleteCheckedItems={() => void cartService.deleteCheckedItems()}
      uncheckAllItems={() => void cartService.uncheckAllItems()}
      checkedItemsCount={offline.isOffline ? 0 : cartService.getCheckedItemsCount()}
      sortedCategories={review.orderedGroups[sort]}
      sortedProducts={review.sortedProductsBy[sort]}
    />
  );
});
