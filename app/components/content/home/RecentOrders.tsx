/*
 * Shows the latest orders as buttons, followed by links to the lists and the order history. While
 * `orders` is undefined there is only the heading. After a failure, `null` gives the links without
 * the claim that there are no orders; an empty array gives the shopping link instead, and a filled
 * one gives buttons and links.
 */
import { observer } from 'mobx-react-lite';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { Button, ButtonLink } from '../../../shared/kit/Button';
import { loadActions } from '../../../shell/lazyLoading';
import { hasPage } from '../../../shell/page';
import { useServices } from '../../../shell/services';
import type { FormattedOrder } from './orders';
import { texts } from './texts';

/** The latest orders, or a link to start shopping if there are none. `orders` is `null` if the request failed. */
export const RecentOrders = observer(function RecentOrders({ orders }: { orders?: FormattedOrder[] | null }) {
  const services = useServices();
  const { config } = services;
  const { click } = useAnalyticsProps();

  async function open(order: FormattedOrder['order']) {
    // The code that opens an order is loaded on the click. If loading fails, `actions` is
    // undefined and the click has no further effect.
    const actions = await loadActions(services).catch(() => undefined);
    await actions?.viewOrder(services, order);
  }

  const history = 'main.account.orderHistory';
  // Without an order history page the whole section is left out, because its main link would lead
  // nowhere.
  if (!hasPage(services, history)) return null;
  return (
    <section className="home-orders">
      <h2>{texts.homeOrdersHeader}</h2>
      {orders?.length === 0 && <ButtonLink to="main.shop">{texts.startShopping}</ButtonLink>}
      {orders?.map(({ order, date, total }, index) => (
        <Button
          key={order.id}
          variant="outline"
          {...click('homepage order button', 'click', String(index))}
          onClick={() => void open(order)}
        >
          {date} <span>{texts.total}</span> <b>{total}</b>
        </Button>
      ))}
      {(orders === null || Boolean(orders?.length)) && (
        <p>
          {!config.disableSaveForLaterLists && (
            <ButtonLink variant="link" to="lists" {...click('homepage lists button', 'click')}>
              {texts.saveForLaterLists}
            </ButtonLink>
          )}
          <ButtonLink variant="link" to={history} {...click('homepage orders button', 'click')}>
            {texts.orderHistory}
          </ButtonLink>
        </p>
      )}
    </section>
  );
});
