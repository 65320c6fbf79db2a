/*
 * Shows the quantity controls of a line or product and reports each requested change to the
 * caller, which has to pass back the new quantity. The entry component works out the product,
 * label and id context, then picks a weight select or a count stepper by the product's
 * order_by_weight. Both read the quantity from the item and keep no copy; the stepper's own state
 * covers its messages and its click logging.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { ariaDisabled } from '../../../shared/kit/ariaDisabled';
import { FontIcon } from '../../../shared/kit/Icon';
import { NumberField } from '../../../shared/kit/NumberField';
import { QuantityStepper, StepButton } from '../../../shared/kit/QuantityStepper';
import { OverlaySelect } from '../../../shared/kit/Select';
import { LiveRegion } from '../../../shared/kit/VisuallyHidden';
import type { CartItem } from '../../../shared/records/cart';
import type { StoreProduct } from '../../../shared/records/product';
import { useServices } from '../../../shell/services';
import { getItemLabel } from '../../product/options/configurationText';
import { getProductLabel } from '../../product/record/products';
import './controls.css';
import { getSelectedWeight, OrderWeightOptionsService } from './orderWeightOptions';
import { texts } from './texts';

export interface ModifyQuantityProps {
  /** A line of a cart, list or order; with `secondaryStyle` a product with its quantity. */
  item: Pick<CartItem, 'id' | 'quantity' | 'store_product'> | (StoreProduct & { quantity: number });
  incrementFn: () => void;
  decrementFn: () => void;
  /** Called with the typed number or selected weight, and the previous quantity. `onZeroFn` is only passed for a weight. */
  onUpdate: (quantity: number, originalQuantity: number, onZeroFn?: () => void) => void;
  /**
   * Used only for products sold by weight; the count stepper doesn't pass it on.
   */
  onZeroFn?: () => void;
  /** Adds a weight option of 0. */
  includeZero?: boolean;
  /** Prefix of the analytics events. */
  analyticsName?: string;
  secondaryStyle?: boolean;
  disableInput?: boolean;
}

/** Controls for the quantity of an existing line. The caller applies the change. */
export function ModifyQuantity(props: ModifyQuantityProps) {
  const { item, analyticsName = '', secondaryStyle } = props;
  // The check tests for the key, not its value: a line whose store_product is undefined gets no
  // product and renders nothing, rather than being taken for a product itself.
  const product = 'store_product' in item ? item.store_product : (item as StoreProduct);
  // Becomes part of the element ids, so the same line shown in the side cart and elsewhere on the
  // page keeps distinct ids. Every analyticsName other than this exact one counts as fullcart.
  const context = analyticsName === 'side cart product' ? 'sidecart' : 'fullcart';
  if (!product) return null;
  const name = 'store_product' in item ? getItemLabel(item) : getProductLabel(product);
  const Control = product.order_by_weight ? WeightControl : CountControl;
  return (
    <div className={`modify-quantity ${secondaryStyle ? 'secondary-style' : ''}`}>
      <Control {...props} analyticsName={analyticsName} {...{ product, context, name }} />
    </div>
  );
}

interface ControlProps extends ModifyQuantityProps {
  analyticsName: string;
  product: StoreProduct;
  name: string;
  context: string;
}

const CountControl = observer(function CountControl({ product, name, context, ...props }: ControlProps) {
  const { analyticsName, decrementFn, disableInput, incrementFn, item, onUpdate, secondaryStyle } = props;
  const { lang, rootScope } = useServices();
  const analytics = useAnalyticsProps();
  // Read once on mount and kept: a stepper first rendered while an order was being modified goes
  // on without click events for its step buttons, even if the flag changes later.
  const [wasModifyingOrder] = useState(() => rootScope.modifyingOrder);
  const [isChanged, setChanged] = useState(false);
  const [isAboveMax, setAboveMax] = useState(false);
  const { id, quantity } = item;
  const limit = product.ext_data?.max_in_cart;
  // A limit that is 0 or missing turns into Infinity, so it can't win the minimum: 6 and 10 give
  // 6, a missing limit and 10 give 10, two missing ones give Infinity. The 0 is handled separately
  // below.
  const max = Math.min(limit || Infinity, product.ordering_parameters.max || Infinity);
  // A `limit` of 0 means that the product isn't sold online.
  const isFull = quantity >= max || limit === 0;
  const limitText = lang.templateAsString(texts.limitPerOrder, { limit: max });
  const { aria } = texts;

  // Wraps each edit so that messages appear only after the shopper has changed something. An edit
  // also clears the limit notice, unless it came from the field's onAboveMax. With max 6 and
  // quantity 4, that handler calls onUpdate(6, 4) and shows the notice; at quantity 6 it shows the
  // notice without an update.
  function change(run: () => void, isLimited = false) {
    setChanged(true);
    setAboveMax(isLimited);
    run();
  }

  const click = (control: string) =>
    wasModifyingOrder ? {} : analytics.click(`${analyticsName} ${control} button`, 'click');
  // The live region adds the limit only while the status element below isn't showing it, so that
  // it isn't announced twice.
  return (
    <>
      <QuantityStepper small>
        <StepButton
          icon="icon-minus"
          id={`modify-quantity-decrement-fn-${context}-${id}`}
          disabled={disableInput}
          aria-label={`${texts.aria.removeItem} ${name}`}
          {...click('decrement quantity')}
          onClick={() => change(decrementFn)}
          {...ariaDisabled(secondaryStyle && quantity === 1)}
        />
        <span {...analytics.click(`${analyticsName} quantity field`, 'click')}>
          <NumberField
            id={`modify-quantity-input-${context}-${id}`}
            name={`modify-quantity-input-${context}-${id}`}
            label={`${texts.aria.itemQuantity} ${name}`}
            hideLabel
            required
            whole
            min={0}
            max={max}
            value={quantity}
            disabled={disableInput}
            onChange={(typed = quantity) => change(() => onUpdate(typed, quantity))}
            onAboveMax={() => change(() => max !== quantity && onUpdate(max, quantity), true)}
          />
        </span>
        <StepButton
          icon="icon-plus"
          id={`modify-quantity-increment-fn-${context}-${id}`}
          disabled={disableInput}
          aria-label={`${texts.aria.addItem} ${name}`}
          {...click('increment')}
          onClick={() => change(incrementFn)}
          {...ariaDisabled(isFull)}
        />
      </QuantityStepper>
      <LiveRegion>
        {isChanged && lang.templateAsString(aria.quantityNow, { name, quantity })}
        {isChanged && !isAboveMax && quantity === max && `. ${limitText}`}
      </LiveRegion>
      <span className="quantity-limit" role="status">
        {isAboveMax && limitText}
      </span>
    </>
  );
});

const WeightControl = observer(function WeightControl({ product, name, context, ...props }: ControlProps) {
  const { analyticsName, disableInput, includeZero, item, onUpdate, onZeroFn } = props;
  const { get } = useServices();
  const orderWeightOptionsService = get(OrderWeightOptionsService);
  const analytics = useAnalyticsProps();
  const { quantity } = item;
  const weights = orderWeightOptionsService.generate({ product, includeZeroOption: includeZero }) ?? [];
  const selected = getSelectedWeight(weights, quantity);
  // Also serves as the placeholder if a quantity other than 0 matches no option, so 1.3 lb in the
  // cart still shows as 1.3 lb instead of the prompt to select a weight.
  const currentWeight = `${quantity} ${product.ordering_parameters.display_name}`;
  // The event delivers the option's value as a string, hence the conversion before onUpdate.
  return (
    <OverlaySelect
      className="modify-weight"
      id={`modify-quantity-by-weight-fn-${context}-${product.id}`}
      aria-label={`${texts.selectWeight} ${name}`}
      options={weights}
      placeholder={quantity && selected === '' ? currentWeight : texts.selectWeight}
      value={selected}
      disabled={disableInput}
      {...analytics.click(`${analyticsName} weight dropdown`, 'click')}
      onChange={(event) => onUpdate(Number(event.target.value), quantity, onZeroFn)}
    >
      <span aria-hidden="true">
        {currentWeight}
        <FontIcon className="icon-chevron-down" />
      </span>
    </OverlaySelect>
  );
});
