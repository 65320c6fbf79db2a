import { observer } from 'mobx-react-lite';
import { useClickAnalytics } from '../../../shared/hooks/useClickAnalytics';
import { Button, ButtonLink } from '../../../shared/kit/Button';
import { hasPage } from '../../../shell/page';
import { useServices } from '../../../shell/services';
import type { ShownOrder } from './orders';
import { texts } from './texts';

/** The shopper's latest orders in one line, or the way to the first one. */
export const RecentOrders = observer(function RecentOrders({ orders }: { orders?: ShownOrder[] | null }) {
  const services = useServices();
  const { config, orderService } = services;
  const { createClickHandler } = useClickAnalytics();

  const history = 'main.account.orderHistory';
  if (!hasPage(services, history)) return null;
  return (
    <section className="home-orders">
      <h2>{texts.homeOrdersHeader}</h2>
      {orders?.length === 0 && <ButtonLink to="main.shop">{texts.startShopping}</ButtonLink>}
      {orders?.map(({ order, date, total }, index) => (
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
      {(orders === null || Boolean(orders?.length)) && (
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
});
