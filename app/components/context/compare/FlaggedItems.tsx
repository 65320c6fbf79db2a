/*
 * Lists cart items in a table with one heading row per category, and formats prices per unit for
 * such lists. Items pass through a filter, a sort and the grouping before any row is rendered. The
 * table itself knows nothing about the reasons for a listing: the caller supplies remarks, totals
 * and availability as functions of the item. These run while the table renders, so MobX also
 * tracks the observables they read directly and renders the table again when one changes.
 */
import { observer } from 'mobx-react-lite';
import { Fragment, type ReactNode } from 'react';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { formatCurrency } from '../../../shared/kit/currency';
import { Image } from '../../../shared/kit/Image';
import { Table } from '../../../shared/kit/Table';
import { useMediaQuery } from '../../../shared/kit/useMediaQuery';
import type { CartItem } from '../../../shared/records/cart';
import { useServices } from '../../../shell/services';
import { groupByCategory } from '../../cart/core/cartItems';
import { getProductLabel, isSubscription } from '../../product/record/products';
import './FlaggedItems.css';
import { texts } from './texts';

interface FlaggedItemsProps {
  items: readonly CartItem[];
  /** Renders the reasons why the item is listed. */
  renderRemarks?: (item: CartItem) => ReactNode;
  /** Renders the last column. */
  renderTotal: (item: CartItem) => ReactNode;
  /** Unavailable items are listed first and highlighted. */
  isUnavailable?: (item: CartItem) => boolean;
}

/** Formats a price per unit: "$3.99/ea". */
export const unitPrice = (price: number | string, { store_product }: CartItem) => {
  // Only a missing unit becomes "ea". A unit of null or an empty one is dropped together with the
  // slash, so 3.99 gives "$3.99" then, and "$3.99/lb" with the unit "lb".
  const unit = store_product?.display_uom === undefined ? 'ea' : store_product.display_uom;
  return [formatCurrency(price), unit].filter(Boolean).join('/');
};

/**
 * Drops items with a quantity of zero or none, and subscriptions.
 */
const isShown = ({ store_product, quantity }: CartItem) => quantity && !isSubscription(store_product);

/** Table of cart items that a change affects, grouped by category. */
export const FlaggedItems = observer(function FlaggedItems(props: FlaggedItemsProps) {
  const { items, renderRemarks, renderTotal, isUnavailable = () => false } = props;
  const { imageURLService, mobileService } = useServices();
  const { productName, qty, quantity, total } = texts;
  const isNarrow = useMediaQuery('(width < 30rem)');
  // Cards have no heading row, so each cell has to carry its own label there.
  const hasCards = isNarrow || mobileService.isMobile;
  const analytics = useAnalyticsProps();
  // `filter` returns a new array, so sorting in place leaves the caller's `items` untouched. An
  // unavailable item counts as 1 and others as 0, which puts it first. The sort is stable: items
  // of equal availability keep their order from the cart.
  const groups = groupByCategory(
    items.filter(isShown).sort((one, other) => Number(isUnavailable(other)) - Number(isUnavailable(one))),
  );
  return (
    <Table className="flagged-items" data-cards={hasCards || undefined}>
      {!hasCards && items.length > 0 && (
        <thead>
          <tr>
            <th>{productName}</th>
            <th>{quantity}</th>
            <th>{total}</th>
          </tr>
        </thead>
      )}
      <tbody>
        {Object.entries(groups).map(([category, members]) => (
          <Fragment key={category}>
            <tr className="flagged-items-category">
              <th colSpan={3}>{category}</th>
            </tr>
            {members.map((item) => {
              const { store_product: product } = item;
              const unit = product?.ordering_parameters.display_name;
              // The unit "ea" is left out in upper or lower case: a quantity of 2 gives "2" with
              // "EA", but "2 lb" with "lb". Without a unit, the number stands alone.
              const amount = [item.quantity, unit?.toLowerCase() !== 'ea' && unit].filter(Boolean).join(' ');
              // Kept in a variable because the cell needs it twice: an empty total must not get a
              // label in the card layout.
              const sum = renderTotal(item);
              return (
                <tr key={item.id} data-unavailable={isUnavailable(item) || undefined}>
                  <td>
                    <div className="flagged-items-product">
                      <span {...analytics.click('cart product link', 'click')}>
                        <Image src={imageURLService.getProductImageURL(item, 'small')} alt="" />
                      </span>
                      <div>
                        <strong>{getProductLabel(product)}</strong>
                        {renderRemarks?.(item)}
                      </div>
                    </div>
                  </td>
                  <td>{hasCards ? `${qty} ${amount}` : amount}</td>
                  <td>
                    {hasCards && sum && `${total} `}
                    {sum}
                  </td>
                </tr>
              );
            })}
          </Fragment>
        ))}
      </tbody>
    </Table>
  );
});
