/*
 * Shows the latest orders on the phone's home page, or whatever fits their state: a placeholder, a
 * hint to start shopping or a login prompt. The orders come in as a prop, already shortened and
 * formatted, while the user's status is read from `auth`. A click on an order goes to `viewOrder`;
 * the prompt leads through login to the order history.
 */
import { observer } from 'mobx-react-lite';
import { ContinueShoppingLink } from '../../../../shared/display/ContinueShoppingLink';
import { useAnalyticsProps } from '../../../../shared/hooks/useAnalyticsProps';
import { Button } from '../../../../shared/kit/Button';
import { FontIcon } from '../../../../shared/kit/Icon';
import { Skeleton } from '../../../../shared/kit/Skeleton';
import { hasPage } from '../../../../shell/page';
import { StateLink } from '../../../../shell/StateLink';
import { useServices } from '../../../../shell/services';
import { LOGIN_CONTEXTS } from '../../../account/login/loginContexts';
import { viewOrder } from '../../../account/orders/viewOrder';
import type { FormattedOrder } from '../orders';
import { texts } from '../texts';

interface PhoneOrdersProps {
  /** `null` if the request failed. */
  orders?: FormattedOrder[] | null;
  /** The link to all orders is next to the heading, instead of the heading itself. */
  isImprovedLayout?: boolean;
}

export const PhoneOrders = observer(function PhoneOrders({ orders, isImprovedLayout }: PhoneOrdersProps) {
  const services = useServices();
  const { auth, config } = services;
  const { click } = useAnalyticsProps();

  const { delivery, pickup } = config.shoppingSelector;
  const history = 'main.account.orderHistory';
  // Orders need delivery or pickup, so a shop with neither has no section. The heading or the link
  // beside it targets the history page, hence the check that this page exists.
  if (config.disableOrderHistory || !(delivery.exists || pickup.exists) || !hasPage(services, history)) return null;
  // The order of the cases matters. A trial user gets the prompt whatever the request returned.
  // `null` has to be tested before `!orders`, which is also true for `null` and would leave the
  // skeleton standing after a failure. `undefined` gives the skeleton and an empty list gives the
  // hint.
  return (
    <section className="home-phone-orders">
      <header>
        <h2>
          {isImprovedLayout ? texts.homeOrdersHeader : <StateLink to={history}>{texts.homeOrdersHeader}</StateLink>}
        </h2>
        {isImprovedLayout && <StateLink to={history}>{texts.viewAll}</StateLink>}
      </header>
      {auth.user?.status === 'trial' ? (
        <LoginPrompt />
      ) : orders === null ? null : !orders ? (
        <Skeleton height="5.5rem" />
      ) : orders.length ? (
        <ul>
          {orders.map(({ order, date, total }, index) => (
            <li key={order.id}>
              <button
                type="button"
                {...click('homepage order button', 'click', String(index))}
                onClick={() => void viewOrder(services, order)}
              >
                <span>{date}</span> <b>{isImprovedLayout ? total : `${texts.total}: ${total}`}</b>
                <FontIcon className="icon-chevron-right" />
              </button>
            </li>
          ))}
        </ul>
      ) : (
        <p>
          {texts.noOrders} <ContinueShoppingLink>{texts.startShopping}</ContinueShoppingLink>
        </p>
      )}
    </section>
  );
});

const LoginPrompt = observer(function LoginPrompt() {
  const { auth, registrationService, router } = useServices();

  // Opens the login and then goes to the order history, which is also given to the login as its
  // return target.
  async function loginToOrders() {
    const state = 'main.account.orderHistory';
    await registrationService.open('login', {
      loginContext: LOGIN_CONTEXTS.VIEW_ORDER_HISTORY,
      returnTarget: { state },
    });
    // The user is read again after the wait. Someone who is still on trial, having not logged in,
    // stays on the home page.
    if (auth.user?.status !== 'trial') void router.stateService.go(state);
  }

  // A rejected login is swallowed here, so it leads to no navigation and no unhandled rejection.
  return (
    <p>
      {texts.loginToViewOrders}{' '}
      <Button variant="outline" size="small" onClick={() => void loginToOrders().catch(() => {})}>
        {texts.login}
      </Button>
    </p>
  );
});
