/*
 * Lets the shopper pick a quantity for an add-on, shows the price quoted for it and sends the
 * request. Each change of quantity is limited to the product's range and then leads to a new quote
 * from Orders. Confirming requires a quote for the selected quantity, and its subtotal is sent
 * along with the request. Afterwards the router goes to the order's page, with the success or
 * error text as a parameter, so the result is shown there and not in the dialog.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { apiDate } from '../../../shared/filters/dates';
import { capitalize } from '../../../shared/filters/text';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { useFetched } from '../../../shared/hooks/useFetched';
import { Button } from '../../../shared/kit/Button';
import { formatCurrency } from '../../../shared/kit/currency';
import { DialogBody, DialogButtons, DialogHeader } from '../../../shared/kit/Dialog';
import { Image } from '../../../shared/kit/Image';
import { Markup } from '../../../shared/markup/Markup';
import type { DialogProps } from '../../../shared/modals/modals';
import type { Decimal } from '../../../shared/records/money';
import type { Order } from '../../../shared/records/order';
import type { StoreProduct } from '../../../shared/records/product';
import { useServices } from '../../../shell/services';
import { Orders } from '../../account/orders/orders';
import { texts } from '../../account/orders/texts';
import { format12Hour } from '../../context/timeslots/timeslotLabels';
import { ProductPrices } from '../../product/prices/ProductPrices';
import { ModifyQuantity } from '../controls/ModifyQuantity';
import './ConfirmAddOnDialog.css';

interface ConfirmAddOnProps extends DialogProps {
  product: StoreProduct;
  order: Order;
}

/** Asks for the quantity of an add-on request and shows its price. */
export const ConfirmAddOnDialog = observer(function ConfirmAddOnDialog({ product, order, dismiss }: ConfirmAddOnProps) {
  const { get, imageURLService, mobileService, router } = useServices();
  const { click } = useAnalyticsProps();
  const orders = get(Orders);
  const { max, min } = product.ordering_parameters;
  // Limits an amount to the product's range. With min 2 and max 10, 1 becomes 2, 12 becomes 10 and
  // 5 stays.
  const toAllowed = (amount: number) => Math.min(Math.max(amount, min), max);
  // Starts with 1, or with the minimum if that is higher, so the first quote is already for an
  // allowed quantity.
  const [quantity, setQuantity] = useState(() => toAllowed(1));
  const fetchPrice = () => orders.fetchAddOnPrice(order.id, product.id, quantity);
  // The quantity is the key, so changing it fetches a new price. The confirm button depends on
  // price, whereas the displayed sum uses quote, the last value, so that it needn't vanish during
  // a fetch.
  const { value: price, lastValue: quote, failure, retry } = useFetched(quantity, fetchPrice);
  const [isSending, setSending] = useState(false);
  const { confirmDisclaimer, confirmHeadline, confirmRequest, errorMessage, successMessage } = texts.orderAddOn;
  // The shopper's current store may have other prices than the order's store.
  const orderStorePrice = quote && { base_price: Number(quote.unit_price), display_uom: product.display_uom };

  // Takes the subtotal as an argument, so that the request carries the very quote that enabled the
  // button.
  async function send(subtotal: Decimal) {
    const { href, id, order_by_weight, uom_price } = product;
    // Keeps the button in its loading state until the navigation has ended too.
    setSending(true);
    const isAccepted = await orders.requestAddOn(order, {
      item_type: 'store_product',
      order_by_weight,
      quantity,
      store_product: { href, id },
      allow_substitutions: false,
      comment: '',
      unit_price: uom_price?.price,
      subtotal,
      fulfillment_type: order.fulfillment_type,
    });
    // Becomes a parameter of the order's state: message after acceptance, error otherwise.
    const outcome = isAccepted ? { message: successMessage } : { error: errorMessage };
    // A rejected navigation is ignored, so that the loading state is reset in any case.
    await router.stateService.go('main.account.orderHistory.order', { id: order.id, ...outcome }).catch(() => {});
    setSending(false);
  }

  // Serves the plus and minus buttons as well as direct input, so none of them can leave the
  // allowed range.
  function change(newQuantity: number) {
    const next = toAllowed(newQuantity);
    // Selecting the same quantity again retries a failed request.
    if (next === quantity && failure) retry();
    // Setting an equal quantity changes nothing in React and so fetches nothing, which is why a
    // failed request needs the explicit retry above.
    setQuantity(next);
  }

  return (
    <>
      <DialogHeader onClose={() => dismiss()}>{confirmHeadline}</DialogHeader>
      <DialogBody className="add-on-confirm">
        <p>{formatOrderLabel(order)}</p>
        <div className="add-on-product">
          <Image src={imageURLService.getProductImageURL(product, 'small')} alt="" />
          <strong>
            <Markup html={product.name} />
          </strong>
        </div>
        <div className="add-on-sum">
          <ProductPrices product={orderStorePrice ?? product} inline />
          <span>×</span>
          <ModifyQuantity
            item={{ ...product, quantity }}
            secondaryStyle
            analyticsName="cart product"
            incrementFn={() => change(quantity + 1)}
            decrementFn={() => change(quantity - 1)}
            onUpdate={change}
          />
          <span>=</span>
          <strong aria-live="polite">
            {mobileService.isMobile && `${texts.total} `}
            {quote && formatCurrency(quote.subtotal)}
          </strong>
        </div>
        <p>{confirmDisclaimer}</p>
      </DialogBody>
      <DialogButtons>
        <Button
          loading={isSending}
          disabled={!price}
          {...click('modify order add-on confirm button', 'click')}
          onClick={() => price && void send(price.subtotal)}
        >
          {confirmRequest}
        </Button>
        <Button variant="outline" {...click('modify order add-on cancel button', 'click')} onClick={() => dismiss()}>
          {texts.cancel}
        </Button>
      </DialogButtons>
    </>
  );
});

/** "Request Add On for Order #7002 Pickup | 5:00PM-6:00PM January 2" */
function formatOrderLabel({ fulfillment_date, fulfillment_type, id, timeslot }: Order) {
  // The empty object covers orders without a timeslot: all four fields are then undefined, and
  // only the date can remain.
  const { from_time, label, polytype, to_time } = timeslot ?? {};
  // An "asap" slot shows its label without a date. Otherwise missing times are dropped before
  // joining: 5:00PM and 6:00PM give "5:00PM-6:00PM", while a start alone gives "5:00PM" without a
  // dash. The date follows after a space, if there is one.
  const time =
    polytype === 'asap'
      ? label
      : [from_time, to_time].flatMap((time) => (time ? format12Hour(time) : [])).join('-') +
        (fulfillment_date ? ` ${apiDate(fulfillment_date, 'MMMM D')}` : '');
  return `${texts.orderAddOn.requestAddOn} ${texts.for} ${capitalize(texts.order)} #${id} ${capitalize(fulfillment_type)} | ${time}`;
}
