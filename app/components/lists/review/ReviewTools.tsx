/*
 * Builds the toolbar above the list and the button that leads to online ordering. The config flag
 * for the cart review page decides the layout: breadcrumbs take the first place and the list
 * buttons move behind the custom item field, or the list buttons come first and the order button
 * closes the row. Sorting isn't done here; the choice is handed up through `onSort`. Printing,
 * emptying and saving work on what `cartService` holds at that moment.
 */
import { observer } from 'mobx-react-lite';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { Button } from '../../../shared/kit/Button';
import { DropdownMenu } from '../../../shared/kit/DropdownMenu';
import { TextField } from '../../../shared/kit/TextField';
import { useServices } from '../../../shell/services';
import type { CartReview } from '../../cart/core/cartReview';
import type { ListSort } from '../../cart/core/listSorts';
import { Breadcrumbs } from '../../nav/pageHeader/Breadcrumbs';
import { getCartBreadcrumbs } from '../../nav/pageHeader/getCartBreadcrumbs';
import { ListPrintService } from '../print/listPrintService';
import { AddToList } from '../saved/AddToList';
import { texts } from './texts';
import { useCustomItemForm } from './useCustomItemForm';

interface ReviewToolsProps {
  review: CartReview;
  /**
   * When false, only the first element of the toolbar remains: the breadcrumbs or the list
   * buttons, depending on the config.
   */
  hasItems: boolean;
  /**
   * Receives 'aisle' or 'category' from the sort menu; the caller keeps the chosen order and
   * applies it.
   */
  onSort: (sort: ListSort) => void;
}

/** Toolbar with the actions for the entire list, on desktop. */
export const ReviewTools = observer(function ReviewTools({ review, hasItems, onSort }: ReviewToolsProps) {
  const services = useServices();
  const { cartService, config } = services;
  const hasCartReview = config.newCheckoutFlow.cartReviewPage.enabled;
  // Free-text items and lines with quantity 0 can't be saved to a list. With quantities 2, 0 and
  // 1, two products are passed on; if none is left, the save button isn't rendered.
  const products = cartService.getNonCustomItems().filter(({ quantity }) => quantity > 0);
  // Created once and placed in one of two spots below. The two conditions on `hasCartReview`
  // exclude each other, so the buttons never appear twice.
  const buttons = <ListButtons onSort={onSort} />;
  return (
    <div className="review-tools">
      {hasCartReview ? <Breadcrumbs crumbs={getCartBreadcrumbs(services)} /> : buttons}
      {hasItems && (
        <>
          {!config.disableSaveForLaterLists && products.length > 0 && (
            <AddToList products={products} toggleStyle="text" analyticsName="list add to list button" />
          )}
          <AddCustomField review={review} />
          {hasCartReview && buttons}
          {!hasCartReview && <OrderOnlineButton analyticsName="list top order online button" />}
        </>
      )}
    </div>
  );
});

/**
 * `disableAisles` removes the entire sort menu, including the sort by department. The print
 * service is looked up when the button is clicked, not while rendering, and gets all items of the
 * cart, custom ones included.
 */
const ListButtons = observer(function ListButtons({ onSort }: Pick<ReviewToolsProps, 'onSort'>) {
  const { cartService, config, get } = useServices();
  const { click } = useAnalyticsProps();
  const { emptyList, print, shoppingList, sortByAisle, sortByDepartment, sortList } = texts;
  return (
    <>
      <Button
        variant="outline"
        size="small"
        {...click('list empty cart button', 'click')}
        onClick={() => void cartService.clear()}
      >
        {emptyList}
      </Button>
      {!config.disableAisles && (
        <DropdownMenu
          items={[
            { label: sortByAisle, onSelect: () => onSort('aisle') },
            { label: sortByDepartment, onSelect: () => onSort('category') },
          ]}
          trigger={(props) => (
            <Button {...props} variant="outline" size="small" iconAfter="icon-chevron-down">
              {sortList}
            </Button>
          )}
        />
      )}
      <Button
        variant="outline"
        size="small"
        iconBefore="icon-print"
        {...click('list print button', 'click')}
        onClick={() => void get(ListPrintService).printList(cartService.getItems(), shoppingList)}
      >
        {print}
      </Button>
    </>
  );
});

/** Opens the choice of the shopping mode. Hidden if the store has no online ordering. */
export const OrderOnlineButton = observer(function OrderOnlineButton({ analyticsName }: { analyticsName: string }) {
  // The check for online ordering comes after the hooks, so that their order stays the same when
  // its result changes.
  const { cartService, shoppingSelectorService } = useServices();
  const { click } = useAnalyticsProps();
  if (!cartService.canOrderOnline()) return null;
  return (
    <Button {...click(analyticsName, 'click')} onClick={() => void shoppingSelectorService.open('shoppingContext')}>
      {texts.orderOnline}
    </Button>
  );
});

/** Adds a free-text item. */
const AddCustomField = observer(function AddCustomField({ review }: { review: CartReview }) {
  // The hook owns the typed name and returns ready props for the form and the field. It trims the
  // name, ignores a blank one and empties the field after adding: " Candles " becomes "Candles".
  const { field, form } = useCustomItemForm(review);
  return (
    <form {...form}>
      <TextField size="small" label={texts.addCustomItem} hideLabel placeholder={texts.addCustomItem} {...field} />
      <Button type="submit" size="small" round iconBefore="icon-plus" aria-label={texts.add} />
    </form>
  );
});
