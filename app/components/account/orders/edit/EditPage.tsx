/*
 * Shows the page for editing a placed order: its time, lines, offers, totals and the buttons to
 * save or discard. The working state lives in the `OrderEdit` that is passed in; the page starts
 * it, passes on order updates and calls its methods from the buttons. Only the notes mode is
 * local, and it hides offers, totals and the save and discard buttons until it is done. If the
 * order can't be modified, a warning takes the place of the editor.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { useCloseOnBack } from '../../../../shared/hooks/closing';
import { useHeadingFocus } from '../../../../shared/hooks/focus';
import { Alert } from '../../../../shared/kit/Alert';
import { Button } from '../../../../shared/kit/Button';
import { formatCurrency } from '../../../../shared/kit/currency';
import { FontIcon } from '../../../../shared/kit/Icon';
import { LiveRegion } from '../../../../shared/kit/VisuallyHidden';
import { sameId } from '../../../../shared/records/common';
import { useServices } from '../../../../shell/services';
import { OrderTotals } from '../../../checkout/money/OrderTotals';
import { getMainLabel } from '../../../context/timeslots/timeslotLabels';
import { LoyaltyOptInPlacement } from '../../../loyalty/LoyaltyWidgets';
import { OfferTile } from '../../../offers/tile/OfferTile';
import { useAccountHeading } from '../../frame/accountPage';
import { useOrderStage } from '../tracker/useOrderStage';
import { EditLines } from './EditLines';
import { getEditTotalsLines } from './editTotals';
import type { OrderEdit } from './orderEdit';
import './EditPage.css';
import { texts } from './texts';

/** Editor for the lines of a placed order, which doesn't use the cart. */
export const EditPage = observer(function EditPage({ edit }: { edit: OrderEdit }) {
  const { cartStoreService, config, lang, mobileService } = useServices();
  const { order } = edit;
  const { can_modify, fulfillment_date, fulfillment_type, timeslot } = order;
  const [isEditingNotes, setEditingNotes] = useState(false);
  // Runs on mount and again for another `edit`. The result of `start` is returned to React as the
  // cleanup of the effect, so braces around the call would drop it.
  useEffect(() => edit.start(), [edit]);
  useOrderStage(order.id, order.status, (current) => edit.updateTimeslot(current));
  // Going back is intercepted while the notes mode is open or changes are unsaved.
  useCloseOnBack(isEditingNotes || edit.isUnsaved, () => {
    // The notes mode closes first, and the unsaved changes stay. Only the next step back asks
    // about leaving, if there are still changes.
    if (isEditingNotes) setEditingNotes(false);
    else edit.confirmLeave();
    return false;
  });
  // Every other fulfillment type gets the pickup wording, in the heading and for the time.
  const isDelivery = fulfillment_type === 'delivery';
  const itemsHeading = `${texts.orderEditItemsFor} ${isDelivery ? texts.delivery : texts.pickup}`;
  useAccountHeading(isEditingNotes ? texts.editNotesOnSubstitution : itemsHeading);
  useHeadingFocus(isEditingNotes);
  // Adding items uses the cart, which can hold only one placed order.
  const orderInCart = cartStoreService.fields?.order;

  // The button for adding items is disabled only if the cart holds a different order. With order 7
  // in the cart it works on the page of order 7, but not on that of order 8. Without an order in
  // the cart it works on both.
  return (
    <div className="order-edit">
      <div className="order-edit-head">
        {timeslot && fulfillment_date && (
          <p>
            {isDelivery ? texts.deliveryTime : texts.pickupTime}:{' '}
            <strong>{getMainLabel({ fulfillment_date, timeslot }, { verboseLevel: 1 }, { lang })}</strong>
          </p>
        )}
        {config.orderHistoryView.useItemEditAddFlow && can_modify && !isEditingNotes && (
          <Button
            variant="outline"
            iconBefore="icon-plus"
            disabled={Boolean(orderInCart) && !sameId(orderInCart?.id, order.id)}
            onClick={() => edit.addItemsToOrder()}
          >
            {texts.addItemsToOrder}
          </Button>
        )}
        {mobileService.isMobile && !isEditingNotes && (
          <Button variant="link" iconBefore="icon-note" onClick={() => setEditingNotes(true)}>
            {texts.editNotesOnSubstitution}
          </Button>
        )}
      </div>
      {can_modify ? (
        <>
          {edit.hasAppendedItems && <Alert live>{texts.newItemsAppended}</Alert>}
          <EditLines edit={edit} isEditingNotes={isEditingNotes} />
          {!isEditingNotes && <Offers edit={edit} />}
          {!isEditingNotes && !edit.hasStaleTotals && <Totals edit={edit} />}
        </>
      ) : (
        <Alert type="warning">{texts.orderCantBeModified}</Alert>
      )}
      {isEditingNotes ? (
        <div className="order-edit-actions">
          <Button fullWidth onClick={() => setEditingNotes(false)}>
            {texts.done}
          </Button>
        </div>
      ) : (
        can_modify && <Actions edit={edit} />
      )}
    </div>
  );
});

const Offers = observer(function Offers({ edit }: { edit: OrderEdit }) {
  const { config } = useServices();
  // Offers disappear during a calculation, unlike the lines, which stay visible and are only
  // marked.
  if (edit.isCalculating || !edit.modifyOfferProgress.length) return null;
  return (
    <section className="order-edit-offers">
      <h2>
        <FontIcon className="icon-coupon" /> {texts.offersApplicableToOrder}
      </h2>
      {config.loyalty.enableLoyaltyOptInPlacements && <LoyaltyOptInPlacement isInfoBox />}
      {edit.modifyOfferProgress.map((progress) => (
        <OfferTile key={progress.id} offer={progress} location="Cart Item Offer" />
      ))}
    </section>
  );
});

/**
 * Has no check of its own for stale totals, because the page leaves it out while they are stale.
 * The lines are built inside this observer, so changed amounts render this part again and not the
 * whole page.
 */
const Totals = observer(function Totals({ edit }: { edit: OrderEdit }) {
  const services = useServices();
  return <OrderTotals boldLabels lineItems={getEditTotalsLines(services, edit)} />;
});

const Actions = observer(function Actions({ edit }: { edit: OrderEdit }) {
  const { config, lang } = useServices();
  // An order without lines can't be saved, but its changes can still be discarded.
  const isEmpty = !edit.lines.modifyOrderItems.length;
  const amount = formatCurrency(edit.minimum);
  // Is `false` unless the total is below the minimum, so one value both decides whether the
  // warning is shown and supplies its text.
  const notice = edit.isTotalBelowMin && lang.templateAsString(config.cartMinimum.tooltipText, { amount });
  // The live region is rendered even without a notice, because screen readers announce text
  // reliably only when it enters an existing region. The save button appears as loading during a
  // calculation but still takes clicks if there are lines; while saving it doesn't, which prevents
  // a second save.
  return (
    <div className="order-edit-actions">
      <LiveRegion>{notice}</LiveRegion>
      {notice && <Alert type="warning">{notice}</Alert>}
      <Button
        loading={edit.isCalculating || edit.isSaving}
        clickableWhileLoading={!edit.isSaving && !isEmpty}
        disabled={isEmpty || edit.isTotalBelowMin}
        onClick={() => void edit.saveOrderModifications()}
      >
        {texts.saveChanges}
      </Button>
      <Button variant="outline" onClick={() => edit.discardOrderModifications()}>
        {texts.discardChanges}
      </Button>
    </div>
  );
});
