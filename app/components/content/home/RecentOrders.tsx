import { useOnDemand } from '../../../shared/display/onDemand';
import { useClickAnalytics } from '../../../shared/hooks/useClickAnalytics';
import { Button, ButtonLink } from '../../../shared/kit/Button';
import type { Order } from '../../../shared/records/order';
import { hasPage } from '../../../shell/page';
import { useServices } from '../../../shell/services';

const loadLatestOrders = () => import('./orders').then((code) => code.latestOrders);

/** The shopper's latest orders in one line, or the way to the first one. */
export function RecentOrders({ orders }: { orders?: Order[] }) {
  const services = useServices();
  const { config, lang, orderService } = services;
  const { createClickHandler } = useClickAnalytics();
  const { values: texts } = lang;
  const history = 'main.account.orderHistory';
  const latestOrders = useOnDemand(loadLatestOrders, Boolean(orders?.length));
  if (!hasPage(services, history)) return null;
  const shown = latestOrders?.(orders, services) ?? [];
  return (
    <section className="home-orders">
      <h2>{texts.homeOrdersHeader}</h2>
      {orders?.length === 0 && <ButtonLink to="main.shop">{texts.startShopping}</ButtonLink>}
      {shown.map(({ order, date, total }, index) => (
        <Button
          key={order.id}
          variant="outline"
          onClick={createClickHandler({ category: 'homepage order button', label: String(index) }, () =>
            orderService.handleViewOrderClick(order),
          )}
        >
          {date} <span>{texts.total}</span> <b>{total}</b>
        </Button>
      ))}
      {shown.length > 0 && (
        <p>
          {!config.disableSaveForLaterLists && (
            <ButtonLink variant="link" to="lists" onClick={createClickHandler({ category: 'homepage lists button' })}>
              {texts.saveForLaterLists}
            </ButtonLink>
          )}
          <ButtonLink variant="link" to={history} onClick={createClickHandler({ category: 'homepage orders button' })}>
            {texts.orderHistory}
          </ButtonLink>
        </p>
      )}
    </section>
  );
}
