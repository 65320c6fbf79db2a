/*
 * Lists the watched products by category and lets the shopper open or remove each. The list is
 * never edited locally: a successful removal raises a counter, which is the key of the fetch, and
 * the alerts are requested again. Meanwhile the previous list stays visible under an overlay.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { ContinueShoppingLink } from '../../../shared/display/ContinueShoppingLink';
import { useFetched } from '../../../shared/hooks/useFetched';
import { Alert } from '../../../shared/kit/Alert';
import { Button } from '../../../shared/kit/Button';
import { Card } from '../../../shared/kit/Card';
import { FontIcon } from '../../../shared/kit/Icon';
import { Image } from '../../../shared/kit/Image';
import { LoadingDots, LoadingOverlay } from '../../../shared/kit/Loading';
import type { PriceAlert } from '../../../shared/records/priceAlert';
import { succeeds } from '../../../shared/util/succeeds';
import { useServices } from '../../../shell/services';
import { useFocusOnRemoval } from '../../cart/controls/useFocusOnRemoval';
import { groupByCategory } from '../../cart/core/cartItems';
import './PriceAlertsPage.css';
import { getProductLabel } from '../../product/record/products';
import { PriceAlertsService } from './priceAlertsService';
import { texts } from './texts';

/** Products with a price alert, by category. */
export const PriceAlertsPage = observer(function PriceAlertsPage() {
  const priceAlerts = useServices().get(PriceAlertsService);
  // Only its change matters, not the number: going from 0 to 1 after the first removal triggers
  // the second fetch.
  const [removals, setRemovals] = useState(0);
  // `value` belongs to the current fetch and tells whether it is still running, while `lastValue`
  // is what gets rendered.
  const { value, lastValue: alerts, failure } = useFetched(removals, () => priceAlerts.getAllPriceAlerts());
  const isLoading = !value && !failure;

  async function remove(alert: PriceAlert) {
    // An alert can lack its product, and then there is nothing to toggle.
    const { store_product: product } = alert;
    // Builds the minimal product that the service needs. `price_alert` is set, which marks the
    // product as watched, so the toggle removes the alert. If the request fails, the counter and
    // the list stay as they are.
    if (product && (await succeeds(priceAlerts.togglePriceAlert({ id: product.id, price_alert: alert }))))
      setRemovals((count) => count + 1);
  }

  // Dots and error are only for a page without any alerts fetched yet. An empty array passes this
  // test and leads to `NoAlerts` below.
  if (!alerts) return isLoading ? <LoadingDots /> : <Alert type="error">{texts.defaultErrorMessage}</Alert>;
  return (
    <div className="price-alerts">
      {isLoading && <LoadingOverlay />}
      {!alerts.length && <NoAlerts />}
      {Object.entries(groupByCategory(alerts)).map(([name, group]) => (
        <section key={name}>
          <h2>{name}</h2>
          <ul>
            {group.map((alert) => (
              <AlertRow key={alert.id} alert={alert} onRemove={() => void remove(alert)} />
            ))}
          </ul>
        </section>
      ))}
    </div>
  );
});

const AlertRow = observer(function AlertRow({ alert, onRemove }: { alert: PriceAlert; onRemove: () => void }) {
  const { config, imageURLService, productDetailsModal } = useServices();
  // Has to run before the early return below, since React needs the same hooks in the same order
  // on every render.
  const row = useFocusOnRemoval<HTMLLIElement>();
  const { store_product: product } = alert;
  // Such an alert leaves no row, though its category heading still appears.
  if (!product) return null;
  return (
    <li ref={row}>
      <Button
        variant="plain"
        round
        iconBefore="icon-close"
        aria-label={`${texts.remove} ${getProductLabel(product)}`}
        onClick={onRemove}
      />
      <button
        type="button"
        onClick={() => productDetailsModal.open(product.id, { location: config.analyticsSourceKeys.priceAlerts })}
      >
        <Image src={imageURLService.getProductImageURL(product, 'small')} alt="" />
        <span>{getProductLabel(product)}</span>
        {product.sale_price && <FontIcon className="icon-offer" label={texts.priceDropped} />}
        <FontIcon className="icon-chevron-right" />
      </button>
    </li>
  );
});

/**
 * Appears for a shopper without alerts and also once the last one has been removed and the list
 * fetched again.
 */
const NoAlerts = observer(() => (
  <Card className="price-alerts-empty">
    <FontIcon className="icon-price-alert" />
    <p>{texts.priceAlertsMessage}</p>
    <p>
      <strong>{texts.noPriceAlerts}</strong>
    </p>
    <ContinueShoppingLink>{texts.continueShopping}</ContinueShoppingLink>
  </Card>
));
