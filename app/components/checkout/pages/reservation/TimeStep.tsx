/*
 * Lists what the shopper is about to confirm: address or contact, pickup store, timeslot and
 * possibly the delivery fee, with buttons that lead back to the place where a fact can be changed.
 * The address is picked once from the address book or the profile, completed with the profile's
 * contact, and used both for display and for `goToPayment`. That function makes the final checks
 * and navigates, so this component holds no state of its own. An expired timeslot disables the
 * continue button.
 */
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { cityLine } from '../../../../shared/filters/addresses';
import { telephone } from '../../../../shared/filters/text';
import { useAnalyticsProps } from '../../../../shared/hooks/useAnalyticsProps';
import { Button } from '../../../../shared/kit/Button';
import { formatCurrency } from '../../../../shared/kit/currency';
import { FontIcon } from '../../../../shared/kit/Icon';
import type { User, UserAddress } from '../../../../shared/records/user';
import { useServices } from '../../../../shell/services';
import { getMainLabel } from '../../../context/timeslots/timeslotLabels';
import { getContinueLabel } from '../../core/getContinueLabel';
import { texts as moneyTexts } from '../../money/texts';
import { withProfileContact } from '../../steps/profileContact';
import { goToPayment } from './goToPayment';
import { StoreAddress } from './PickupStore';
import { ShoppingModeHeader } from './ShoppingModeHeader';
import { texts } from './texts';
import { useExpiry } from './useExpiry';

/** Shows address, store and timeslot for confirmation before the payment. */
export const TimeStep = observer(function TimeStep() {
  const services = useServices();
  const { addressList, auth, cartService, config, reservationService } = services;
  const { router, shoppingSelectorService } = services;
  const { click } = useAnalyticsProps();
  // `isExpired` blocks the continue button and shows the request to reserve a timeslot, while
  // `expiryLabel` is the small text below the timeslot.
  const { isExpired, expiryLabel } = useExpiry();
  const { reservation } = reservationService;
  const isDelivery = auth.intent.delivery();
  const hasAddressBook = isDelivery && config.enableMultipleDeliveryAddresses;
  // With an address book the context holds just the id of the chosen address, so the record is
  // looked up. Otherwise, and for pickups even if address books are enabled, the address of the
  // profile is used.
  const selected = hasAddressBook
    ? addressList.getAddressFromId(auth.getContext().address_id)
    : auth.user?.delivery_address;
  // Stays undefined if nothing was found. `Contact` and `goToPayment` both replace that with an
  // empty object, so the page still renders and the completeness check decides.
  const address = selected && withProfileContact(services, selected);
  const { store } = auth.user ?? {};
  const hasFees = isDelivery && !config.shoppingSelector.delivery.fulfilledByTrellisco;
  // A reservation can exist without a date or with only one of the two times. It then counts as
  // incomplete, and the button offers to change the timeslot rather than to modify it.
  const isTimeslotComplete =
    reservation?.fulfillment_date && reservation.timeslot.from_time && reservation.timeslot.to_time;

  return (
    <>
      <ShoppingModeHeader />
      <h1>{texts.pleaseVerifyInformationCorrect}:</h1>
      <div className="reservation-facts">
        <Fact
          title={isDelivery ? texts.deliveryAddress : texts.contactInformation}
          action={
            <Button
              variant="link"
              {...click('fulfillment confirmation edit address button', 'click')}
              onClick={() =>
                auth.shouldUseGigyaAddressEdit()
                  ? void services.gigyaService.gigyaCheckoutAddress()
                  : void router.stateService.go('main.checkout.reservation.address')
              }
            >
              {texts.edit}
            </Button>
          }
        >
          <Contact address={address} hasAddressBook={hasAddressBook} user={auth.user} />
        </Fact>
        {!isDelivery && store && (
          <Fact title={auth.intent.pickup() ? texts.pickupAt : ''}>
            <span>{store.name}</span>
            <StoreAddress store={store} />
          </Fact>
        )}
        <Fact
          title={isDelivery ? texts.pickupDelivery : texts.pickupTime}
          action={
            <Button
              variant="link"
              {...click('fulfillment confirmation change timeslot button', 'click')}
              onClick={() => void shoppingSelectorService.open('timeslot').catch(() => {})}
            >
              {isTimeslotComplete ? texts.modifyYourTimeslot : texts.changeTimeslot}
            </Button>
          }
        >
          <span>{getMainLabel(reservation, { verboseLevel: 1 }, services)}</span>
          {!cartService.getCartOrder() && <small>{expiryLabel}</small>}
        </Fact>
        {hasFees && (
          <Fact title={`${moneyTexts.deliveryFees}:`}>
            <span>
              {formatCurrency(cartService.getCartTotals().delivery_fee ?? 0)}{' '}
              {config.displayDeliveryLogo && <FontIcon className="icon-delivery" />}
            </span>
          </Fact>
        )}
      </div>
      <footer>
        {isExpired && <p>{texts.reserveATimeslot}</p>}
        <div className="checkout-bottom">
          <Button
            disabled={isExpired}
            {...click('reservation confirmation bottom continue button', 'click')}
            onClick={() => void goToPayment(services, address)}
          >
            {getContinueLabel(services)}
          </Button>
        </div>
      </footer>
    </>
  );
});

/**
 * One titled block of the summary. An empty title leaves out the heading instead of rendering an
 * empty one, and the action comes after the content.
 */
function Fact({ title, action, children }: { title: string; action?: ReactNode; children: ReactNode }) {
  return (
    <section>
      {title && <h2>{title}</h2>}
      {children}
      {action}
    </section>
  );
}

interface ContactProps {
  address?: UserAddress;
  hasAddressBook: boolean;
  user?: User;
}

/**
 * Renders the address as separate lines. With an address book the phone number belongs to the
 * address; otherwise the numbers come from the user, one line for each configured field that has a
 * value.
 */
const Contact = observer(function Contact({ address = {}, hasAddressBook, user }: ContactProps) {
  const { config } = useServices();
  const { first_name, last_name, company_name, address1, address2 } = address;
  // The configured `key` is the name of a user field. A missing number yields an empty string,
  // which is dropped when the lines are rendered, so no label appears without a number.
  const phones = config.deliveryAddressPhoneNumberFields.map(({ key, label }) => {
    const number = user?.[key as keyof User];
    return number ? `${label}: ${telephone(String(number))}` : '';
  });
  // Empty name parts are filtered before joining, so a missing first name leaves "Smith" and not "
  // Smith".
  const lines = [
    [first_name, last_name].filter(Boolean).join(' '),
    company_name,
    address1,
    address2,
    cityLine(address),
    ...(hasAddressBook ? [address.phone_number && `${texts.phone} ${telephone(address.phone_number)}`] : phones),
  ];
  // Skips empty lines, such as a missing company or second address line. The text itself serves as
  // the key.
  return lines.map((line) => line && <span key={line}>{line}</span>);
});
