/*
 * Shows a toggle for watching a product's price, as a labelled button or as an icon with a
 * tooltip. The button keeps no state: it derives everything from `product.price_alert`, so a click
 * shows only once the product has changed.
 */
import { observer } from 'mobx-react-lite';
import { Button } from '../../../shared/kit/Button';
import { Tooltip } from '../../../shared/kit/Tooltip';
import type { StoreProduct } from '../../../shared/records/product';
import { useServices } from '../../../shell/services';
import './PriceAlertButton.css';
import { PriceAlertsService } from './priceAlertsService';
import { texts } from './texts';

interface PriceAlertButtonProps {
  product: StoreProduct;
  /** Shows only an icon. */
  small?: boolean;
  /** Location for analytics. */
  source?: string;
}

/** Toggles the price alert of a product. The parent updates `product` on `priceAlertChange`. */
export const PriceAlertButton = observer(function PriceAlertButton({ product, small, source }: PriceAlertButtonProps) {
  const { analytics, auth, config, get } = useServices();
  // Either setting alone hides the button, even where it isn't in a product cell.
  const isOff = config.disablePriceAlerts || config.disablePriceAlertsOnProductCells;
  if (isOff || !auth.user || auth.user.status === 'trial') return null;

  const isWatched = Boolean(product.price_alert);
  const label = isWatched ? texts.removePriceAlert : texts.addPriceAlert;
  function toggle() {
    // Logged before the request, with the state at the time of the click: for an unwatched product
    // `add_price_alert` is true. The event is therefore sent even if the request fails.
    analytics.logSegmentEvent('store.price_alert', {
      product_details: product,
      add_price_alert: !isWatched,
      remove_price_alert: isWatched,
      price_alert_source: source,
    });
    get(PriceAlertsService)
      .togglePriceAlert(product)
      .catch(() => {});
  }

  const button = (
    <Button
      className="price-alert"
      variant={small ? 'plain' : 'outline'}
      size="small"
      round={small}
      iconBefore="icon-price-alert"
      aria-label={small ? texts.aria.togglePriceAlert : undefined}
      aria-pressed={isWatched}
      onClick={toggle}
    >
      {!small && label}
    </Button>
  );
  // The icon has no visible label, so the tooltip names the action. Its `aria-label` stays the
  // same in both states, because `aria-pressed` already tells them apart.
  return small ? <Tooltip content={label}>{button}</Tooltip> : button;
});
