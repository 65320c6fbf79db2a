/*
 * Shows a subscription from the cart as a separate line with its price and a remove button.
 * `PlanLine` picks the item and `Line` draws it, so the row's hooks exist just while there is a
 * subscription. It complements `createItemGroup`, which leaves these items out of the groups.
 */
import { observer } from 'mobx-react-lite';
import { Button } from '../../../shared/kit/Button';
import { formatCurrency } from '../../../shared/kit/currency';
import { plainText } from '../../../shared/markup/plainText';
import type { CartItem } from '../../../shared/records/cart';
import { useServices } from '../../../shell/services';
import { isSubscription } from '../../product/record/products';
import { useFocusOnRemoval } from '../controls/useFocusOnRemoval';
import type { CartReview } from '../core/cartReview';
import './PlanLine.css';
import { texts } from './texts';

/** Subscription in the cart, shown below the items because it is part of their total. */
export const PlanLine = observer(function PlanLine({ review }: { review: CartReview }) {
  const { items } = useServices().cartService;
  // Takes the first match, so a second subscription would not be shown. Quantity 0 counts as
  // removed.
  const plan = items.find(({ quantity, store_product }) => quantity > 0 && isSubscription(store_product));
  return plan && <Line item={plan} review={review} />;
});

const Line = observer(function Line({ item, review }: { item: CartItem; review: CartReview }) {
  const { lang } = useServices();
  const row = useFocusOnRemoval<HTMLElement>();
  const { store_product: plan, subtotal } = item;
  // Narrows the type for the code below; it must follow the hooks, which may not be skipped
  // between renders.
  if (!plan) return null;
  // The same plain name serves the visible text and the button's label. For the price, a subtotal
  // of 0 is kept; `base_price` steps in when the subtotal is null or undefined.
  const name = plainText(plan.name);
  return (
    <section ref={row} className="plan-line">
      <span>{name}</span>
      <strong>{formatCurrency(subtotal ?? plan.base_price ?? 0)}</strong>
      <Button
        variant="plain"
        size="small"
        aria-label={lang.templateAsString(texts.aria.removeItemFromCart, { item: name })}
        onClick={() => review.removeItem(item)}
      >
        {texts.remove}
      </Button>
    </section>
  );
});
