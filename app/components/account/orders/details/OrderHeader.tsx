/*
 * Shows the top of the order page and picks one of two sets of actions: the tracker if
 * `rules.hasTracker` is set, otherwise a row of buttons. Both call the same `actions` and
 * `openProgress` of the order view. `children` show only in the button row, so the page has to
 * place its reorder button elsewhere when there is a tracker. The section on the fulfillment
 * partner depends on a rule of its own and can follow either set.
 */
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { getImageUrl, TRELLISCO_LOGO } from '../../../../shared/images/assets';
import { ariaDisabled } from '../../../../shared/kit/ariaDisabled';
import { Tooltip } from '../../../../shared/kit/Tooltip';
import { useServices } from '../../../../shell/services';
import { texts as membershipTexts } from '../../../membership/texts';
import { texts } from '../texts';
import { OrderTrack } from '../tracker/OrderTrack';
import { OrderButton, PickupButton, ProgressButton } from './buttons';
import type { OrderView } from './orderView';

/** Title, status and actions of an order. */
export const OrderHeader = observer(function OrderHeader(props: OrderView & { children: ReactNode }) {
  const { order, rules } = props;
  // The parts are joined with spaces. For a cancelled order with id 81 that is the word for order,
  // then `# 81 -`, then the word for cancelled.
  const title = [texts.order, '#', order.id, ...(order.status === 'cancelled' ? ['-', texts.cancelled] : [])];
  return (
    <header className="order-header">
      {rules.hasTitle && <h2>{title.join(' ')}</h2>}
      {rules.hasTracker ? <Tracker {...props} /> : <ActionButtons {...props} />}
      {rules.showTrelliscoSection && <TrelliscoSection {...props} />}
    </header>
  );
});

/**
 * Translates the order view into the props of `OrderTrack`. The rules become separate flags for
 * showing and enabling a button, and the catering messages are passed as the reasons for a
 * disabled one.
 */
const Tracker = observer(function Tracker({
  order,
  onOrderFetched,
  rules,
  actions,
  openProgress,
  openPickup,
}: OrderView) {
  const { config } = useServices();
  // In this flow the modify button leads to the item edit page, so it gets the label for editing
  // items. Otherwise `undefined` is passed and no label is set from here.
  const { useItemEditFlow } = config.orderHistoryView;
  // Cancelling offers a change of the order instead only while the modify button is shown. If it
  // is hidden, the plain confirmation opens, so the dialog does not suggest something the page
  // withholds.
  return (
    <OrderTrack
      orderId={order.id}
      initialOrderStatus={order.status}
      onOrderFetched={onOrderFetched}
      resources={{
        fulfillmentTypeLang: order.fulfillment_type === 'delivery' ? 'delivery' : 'pickup',
        poweredByTrellisco: getImageUrl(TRELLISCO_LOGO),
        modifyButtonLang: useItemEditFlow ? texts.orderHistoryView.editItems : undefined,
      }}
      enableModifyButton={rules.enableModifyButton}
      enableCancelButton={rules.enableCancelButton}
      noModifyReason={rules.isCatering ? texts.cateringOrderModifyMessage : undefined}
      noCancelReason={rules.isCatering ? texts.cateringOrderCancelMessage : undefined}
      showModifyButton={rules.showModifyButton}
      showCancelButton={rules.showCancelButton}
      showOrderDetailButton={rules.showOrderDetailButton}
      showPickupDetailButton={rules.showPickupDetailButton}
      showTipsRatingButton={rules.canTip}
      onModify={actions.modifyOrder}
      onCancel={rules.showModifyButton ? actions.cancelOrModifyOrder : actions.cancelOrder}
      onOrderDetail={openProgress}
      onPickupDetail={openPickup}
      onTipRating={openProgress}
    />
  );
});

/** Replaces the tracker if that is disabled. */
const ActionButtons = observer(function ActionButtons({
  rules,
  actions,
  openProgress,
  children,
}: OrderView & { children: ReactNode }) {
  // These explain why a catering order can't be changed here. For other orders the tooltips are
  // disabled, even if the button is.
  const { cateringOrderCancelMessage, cateringOrderModifyMessage } = texts;
  // Cancelling from this row opens the plain confirmation, whether or not the modify button shows.
  return (
    <div className="order-buttons">
      {rules.showTipButton && (
        <OrderButton variant="filled" category="account order rate and tip button" onClick={openProgress}>
          {texts.trellisco.rateAndTip}
        </OrderButton>
      )}
      {children}
      {rules.showCancelButton && (
        <Tooltip content={cateringOrderCancelMessage} disabled={!rules.isCatering}>
          <OrderButton
            {...ariaDisabled(!rules.enableCancelButton)}
            category="account order cancel order button"
            onClick={actions.cancelOrder}
          >
            {texts.cancelOrder}
          </OrderButton>
        </Tooltip>
      )}
      {rules.showModifyButton && (
        <Tooltip content={cateringOrderModifyMessage} disabled={!rules.isCatering}>
          <OrderButton
            {...ariaDisabled(!rules.enableModifyButton)}
            category="account order modify order button"
            onClick={actions.modifyOrder}
          >
            {texts.modifyOrder}
          </OrderButton>
        </Tooltip>
      )}
    </div>
  );
});

/** Fulfillment by Trellisco, with links to its pages. */
const TrelliscoSection = observer(function TrelliscoSection(props: OrderView) {
  const { config } = useServices();
  const { order } = props;
  const { poweredBy } = texts.trellisco;
  const { trellisco } = membershipTexts.trellisco;
  // Any fulfillment type but `delivery` reads as pickup, as it does in the tracker. The pickup
  // button needs a status URL in the order, while the progress button shows unless the config
  // disables it.
  return (
    <div className="order-maker">
      <img src={getImageUrl(TRELLISCO_LOGO)} alt="" />
      <span>
        {order.fulfillment_type === 'delivery' ? texts.delivery : texts.pickup} {poweredBy} {trellisco}
      </span>
      {order.ext_data?.pickup_status_url && <PickupButton {...props} />}
      {!config.orderHistoryView.disableViewOrderProgress && <ProgressButton {...props} />}
    </div>
  );
});
