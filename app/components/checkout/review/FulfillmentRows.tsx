/*
 * Provides the rows for shopping mode, place, timeslot, note and promo codes, each made of a
 * label, the current value and a button to change it. Values are read from the shared services,
 * and most buttons open a dialog of those services, so a choice made there comes back through the
 * observed state and not through a callback. The note is the exception, because it is edited in
 * the row itself.
 */
import { observer } from 'mobx-react-lite';
import { type ReactNode, useState } from 'react';
import { BannerImage } from '../../../shared/display/banners';
import { useFetched } from '../../../shared/hooks/useFetched';
import { Button } from '../../../shared/kit/Button';
import { useServices } from '../../../shell/services';
import type { CartReview } from '../../cart/core/cartReview';
import { CheckoutService } from '../core/checkoutService';
import { reservationScheduleToString } from '../core/reservationLabel';
import { OrderNote } from './OrderNote';
import { texts } from './texts';

interface RowProps {
  label: ReactNode;
  /** Current value. */
  children?: ReactNode;
  /** Button that changes the value. */
  action?: ReactNode;
}

/**
 * Empty values leave out their `dd`. Callers rely on this: they pass `false` for an action that
 * isn't allowed and an empty string for a missing value.
 */
const Row = ({ label, children, action }: RowProps) => (
  <div className="fulfillment-row">
    <dt>{label}</dt>
    {children && <dd>{children}</dd>}
    {action && <dd className="fulfillment-action">{action}</dd>}
  </div>
);

/** Shopping mode and store or delivery address. */
export const ContextRows = observer(function ContextRows() {
  // `get` fetches `CheckoutService` only when a delivery address is needed.
  const { auth, config, get, modalOptions, rootScope, shoppingContextService, shoppingSelectorService } = useServices();
  const { delivery, pickup } = config.shoppingSelector;
  const { store } = auth.user ?? {};
  const banner = store?.store_banner;
  const isReadOnly = rootScope.modifyingTrelliscoOrder;
  // With neither delivery nor pickup there is nothing to switch to, so the buttons for mode and
  // store are left out. This differs from `isReadOnly`, which keeps them visible but disabled.
  const canChange = delivery.exists || pickup.exists;
  const options = { showBackButton: false };
  // Builds the repeated "Change" buttons. Their visible text is the same, so `label` tells screen
  // reader users what each one changes.
  const change = (label: string, open: () => void) => (
    <Button variant="link" aria-label={label} disabled={isReadOnly} onClick={open}>
      {texts.change}
    </Button>
  );
  const isDelivery = auth.intent.delivery();
  // These three values go into the key below, so that a different address leads to a new lookup.
  // For a delivery without an `address_id` to "420 Westwood Drive" in 27514, the key is "true,,420
  // Westwood Drive,27514".
  const { address_id, deliveryPostalCode, street_address } = auth.getContext();
  // Used until the address book is loaded, and for addresses that it doesn't contain.
  const { value: address = auth.getAddressFromContext() } = useFetched(
    [isDelivery, address_id, street_address, deliveryPostalCode].join(),
    async () => (isDelivery ? get(CheckoutService).getSelectedDeliveryAddress() : undefined),
  );
  // The postal code decides whether an address counts as present. It picks both the visible text
  // and the start of the `aria-label`, so the two can't disagree.
  const addressAction = address.postal_code ? texts.change : texts.add;
  const hasBanners = config.multipleBanners.enabled;
  const logo = hasBanners && banner && <BannerImage bannerSlug={banner.key} />;

  // The options are set on `modalOptions` before the dialog opens, and `reset()` comes first so
  // that settings of an earlier dialog don't carry over.
  function handleChangeStoreClick() {
    modalOptions.reset().setOptions(options);
    void shoppingSelectorService.open('storeSelector');
  }

  // The second part depends on the intent. Delivery shows the address, plus the banner if there
  // are several, and the address parts are filtered before joining, so a missing street doesn't
  // leave a leading comma. Other modes show the store, with the pickup word put before the store
  // word only for pickup. An empty store name falls back to the request to select one, just like a
  // missing name.
  return (
    <>
      <Row
        label={<strong>{shoppingContextService.getShoppingModeTitle() ?? texts.pleaseSelect}</strong>}
        action={
          canChange && change(texts.changeShoppingMode, () => void shoppingSelectorService.open('shoppingContext'))
        }
      />
      {isDelivery ? (
        <>
          <Row
            label={texts.deliverTo}
            action={
              <Button
                variant="link"
                aria-label={`${addressAction} ${texts.deliveryAddress}`}
                disabled={isReadOnly}
                onClick={() => void shoppingSelectorService.open('storeSelector', '', options)}
              >
                {addressAction}
              </Button>
            }
          >
            {[address.address1, address.postal_code].filter(Boolean).join(', ')}
          </Row>
          {hasBanners && (
            <Row
              label={texts.from}
              action={change(texts.changeShoppingMode, () => void shoppingSelectorService.open('bannerSelector'))}
            >
              {logo} {banner?.name}
            </Row>
          )}
        </>
      ) : (
        <Row
          label={[auth.intent.pickup() && texts.pickup, texts.store].filter(Boolean).join(' ')}
          action={canChange && change(texts.changeStore, handleChangeStoreClick)}
        >
          {logo} {store?.name || texts.selectAStore}
          <br />
          {store?.address.address1}
        </Row>
      )}
    </>
  );
});

/**
 * Shows the timeslot and opens its dialog. Some modes allow the choice only at the checkout; there
 * the row offers a view of the available times instead of a reservation.
 */
export const TimeRow = observer(function TimeRow() {
  const services = useServices();
  const { auth, config, reservationService, shoppingSelectorService } = services;
  const mode = auth.getCurrentShoppingMode();
  // Stays falsy without a shopping mode or without settings for it, so the normal reservation
  // wording is the default.
  const isSelectedAtCheckout = mode && config.shoppingContextProcess[mode]?.timeslotSelectionAtCheckoutOnly;
  // The two values have different jobs: `displayReservation` is the entry whose schedule is
  // printed, while `reservation` decides whether the button says "change" or "reserve".
  const { displayReservation: entry, reservation } = reservationService;
  const title = auth.intent.pickup() ? texts.pickupTime : texts.deliveryTime;
  const open = () =>
    void shoppingSelectorService.open('timeslot', '', { showBackButton: false, showTimeslotSelectLaterLink: false });
  // Where `aria-label` is `undefined`, the attribute is omitted and the visible text names the
  // button.
  return (
    <Row
      label={isSelectedAtCheckout ? texts.timeslotAvailable : title}
      action={
        <Button
          variant="link"
          aria-label={isSelectedAtCheckout || reservation ? undefined : texts.changeTimeslot}
          onClick={open}
        >
          {isSelectedAtCheckout ? texts.timeslotView : reservation ? texts.change : texts.reserve}
        </Button>
      }
    >
      {entry && reservationScheduleToString(services, entry)}
    </Row>
  );
});

/** The button first opens the field, then saves the note. */
export const NoteRow = observer(function NoteRow({ review }: { review: CartReview }) {
  const { cartService } = useServices();
  // Holds only whether the field is open. The unsaved text lives in `OrderNote`, and the saved
  // note in the cart.
  const [orderNotesEditing, setEditing] = useState(false);
  // The button has no save call of its own. Pressing it takes the focus out of the field,
  // `OrderNote` then calls `onSave` if the text has changed, and the click that follows closes the
  // field. Saving would stop working if the field no longer reacted to blur.
  return (
    <Row
      label={texts.orderNote}
      action={
        <Button variant="link" onClick={() => setEditing(!orderNotesEditing)}>
          {orderNotesEditing ? texts.save : texts.change}
        </Button>
      }
    >
      {orderNotesEditing ? (
        <OrderNote
          label={texts.addNote}
          hideLabel
          placeholder={texts.addNote}
          autoFocus
          onSave={(note) => void review.modifyNote(note)}
        />
      ) : (
        cartService.fields?.comment
      )}
    </Row>
  );
});

/**
 * Lists the applied codes, separated by commas. Without any, both the label and the value are
 * empty strings, which leaves just the button to add one.
 */
export const CodesRow = observer(function CodesRow() {
  const { cartService, promoCodeService } = useServices();
  const codes = cartService.fields?.promo_codes ?? [];
  return (
    <Row
      label={codes.length ? texts.promoCode : ''}
      action={
        <Button variant="link" onClick={() => void promoCodeService.open({ disableOfferModal: true })}>
          {texts.addAPromoCode}
        </Button>
      }
    >
      {codes.join(', ')}
    </Row>
  );
});
