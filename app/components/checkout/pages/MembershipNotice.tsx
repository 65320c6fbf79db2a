/*
 * Renders a live notice with a link to the membership, or nothing when there is no membership to
 * report or an order is on its way.
 */
import { observer } from 'mobx-react-lite';
import { Alert } from '../../../shared/kit/Alert';
import { StateLink } from '../../../shell/StateLink';
import { useServices } from '../../../shell/services';
import { OrderChoices } from '../../cart/order/orderChoices';
import { Membership } from '../../membership/express/membership';
import { CheckoutService } from '../core/checkoutService';
import { texts } from './texts';

/** Shown if a membership was started but its order failed. The membership stays active; the link leads to its page. */
export const MembershipNotice = observer(function MembershipNotice() {
  const { get, lang } = useServices();
  const { hasSubscription, settings } = get(Membership);
  // Both are needed: the choice to join belongs to the current order, while hasSubscription tells
  // that the membership really exists.
  const hasJoined = get(OrderChoices).current.hasJoined && hasSubscription;
  // While the order is being placed, its failure is not yet known.
  if (!hasJoined || get(CheckoutService).isPlacingOrder) return null;
  const { name } = settings;
  return (
    <Alert type="info" live>
      {lang.templateAsString(texts.membershipBegun, { name })}{' '}
      <StateLink to="main.account.tlExpress">{lang.templateAsString(texts.viewMembership, { name })}</StateLink>
    </Alert>
  );
});
