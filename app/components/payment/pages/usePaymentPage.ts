import { reaction } from 'mobx';
import { useEffect, useEffectEvent, useState } from 'react';
import { sameId } from '../../../shared/records/common';
import type { PaymentType } from '../../../shared/records/payment';
import type { UserAddress } from '../../../shared/records/user';
import { type Services, useServices } from '../../../shell/services';
import { CheckoutService } from '../../checkout/core/checkoutService';
import { OrderChoices } from '../../checkout/core/orderChoices';
import { OrderStopped, createOrderChangedError } from '../../checkout/core/orderSnapshot';
import { withProfileContact } from '../../checkout/steps/profileContact';
import { isLocationComplete } from '../../context/addressRules/addressRules';
import { CartPaymentStore } from '../core/cartPayment';
import { type GatewayFormHost, PaymentGateway } from '../core/paymentGateway';
import { getPaymentTypes } from '../core/paymentTypes';
import { useCartPayment } from '../core/useCartPayment';
import { saveBillingAddress } from '../step/billingAddress';

/** Without the server's record the page is of use all the same. */
export async function fetchPayment({ cartService, get }: Services) {
  const store = get(CartPaymentStore);
  const cartId = cartService.getCartId();
  await store.fetch().catch(() => store.startEmpty(cartId ?? ''));
}

/** What the older payment page knows and does. */
export function usePaymentPage() {
  const services = useServices();
  const { addressList, auth, authModule, cartService, config, get } = services;
  const { modals, reservationService, rootScope, router } = services;
  const [gateways, checkout] = [get(PaymentGateway), get(CheckoutService)];
  const isDelivery = auth.intent.delivery();
  const way = reservationService.reservation?.timeslot.fulfillment_type ?? auth.getContext().intent;
  const types = getPaymentTypes(services, way);
  const { payment, type, ...cartPayment } = useCartPayment(types, way);

  const [cartIsValidated, setValidated] = useState(false);
  const [tipIsValid, setTipValid] = useState(true);
  const [hasChosen, setChosen] = useState(false);
  const [typedAddress, setBillingAddress] = useState<UserAddress>();
  const billingAddress = typedAddress ?? auth.user?.billing_address ?? {};
  const { requiresBillingAddress } = checkout;
  const isBillingValid =
    isLocationComplete(billingAddress) && new RegExp(config.postalCodePattern).test(billingAddress.postal_code ?? '');

  const cart_id = cartService.getCartId() ?? '';
  const validateCart = () =>
    cartService.validateCart({ cart_id, with_fees: true }).then(
      () => setValidated(true),
      () => {},
    );

  /** Another place or way of shopping, chosen in the header, can leave the order without an address or a time. */
  const isScheduled = () => Boolean(reservationService.reservation) && !auth.isDeliveryContextInvalid();
  /** A window that says why the time is gone is read first. */
  const canStay = () => isScheduled() || reservationService.isHandlingExpiry || modals.dialogs.length > 0;
  const start = useEffectEvent(() => {
    void validateCart();
    const schedule = () => {
      if (checkout.isPlacingOrder || !authModule.selectors.isRegisteredUser()) return;
      void router.stateService.go('main.checkout.reservation.confirmation');
    };
    const ends = [
      rootScope.on('reservationExpired', schedule),
      // Another device may put a placed order in the cart's place.
      reaction(
        () => get(OrderChoices).subject,
        () => void fetchPayment(services),
      ),
      reaction(canStay, (isStill) => isStill || schedule(), { fireImmediately: true }),
    ];
    return () => {
      for (const end of ends) end();
    };
  });
  useEffect(() => start(), []);

  /** Where the shopper shops for: he may choose another place in the header, or come here first. */
  const { address_id } = auth.getContext();
  const isElsewhere = config.enableMultipleDeliveryAddresses && !sameId(checkout.deliveryAddress?.id, address_id);
  const isAddressUnknown = isDelivery && (!checkout.deliveryAddress || isElsewhere);
  const takeAddress = useEffectEvent(async () => {
    await checkout.fetchContact();
    if (!isAddressUnknown) return;
    const address = await checkout.getSelectedDeliveryAddress();
    // A placed order may know the place without its id.
    checkout.setDeliveryAddress(address ? withProfileContact(services, { ...address, id: address.id ?? address_id }) : null);
  });
  useEffect(() => void takeAddress().catch(() => {}), [address_id]);

  function choose(next: PaymentType) {
    setChosen(true);
    cartPayment.choose(next);
  }

  const isLinked =
    auth.user?.status === 'trial' || !isDelivery || !config.trellisco.enableAccountLinking || auth.user?.tl_linked;
  const isAddressMissing =
    isAddressUnknown || (isDelivery && config.enableMultipleDeliveryAddresses && !addressList.hasAddressItems);
  const isReady = Boolean(type && gateways.getService(type).status.ready);

  const waitingForCheckout = checkout.isPlacingOrder;
  /** The first check may have been lost: then he hasn't seen the fees. */
  async function showFees() {
    if (cartIsValidated) return;
    await cartService.validateCart({ cart_id, with_fees: true });
    throw createOrderChangedError(['total']);
  }
  async function storeBillingAddress() {
    if (requiresBillingAddress && !(await saveBillingAddress(services, billingAddress))) throw new OrderStopped('');
  }
  /** The order wasn't placed: what it needs may have gone elsewhere. */
  async function refreshAfterFailure() {
    // He is led to his order, or to his cart.
    if (rootScope.requestedTransition) return;
    void validateCart();
    await reservationService.fetch().catch(() => {});
    if (!reservationService.reservation) void router.stateService.go('main.checkout.reservation.confirmation');
  }
  function placeOrder() {
    if (!payment || !type) return;
    const options = {
      cart_id,
      prepare: () => showFees().then(storeBillingAddress),
      checkoutErrorCallback: () => void refreshAfterFailure(),
    };
    // The shopper is told by whoever places the order.
    checkout.performCheckout(payment, gateways.getService(type), options).catch(() => {});
  }

  const host: GatewayFormHost = { ...cartPayment.host, lastEditMode: hasChosen };

  return {
    types,
    type,
    way,
    host,
    choose,
    validateCart,
    cartIsValidated,
    setTipValid,
    requiresBillingAddress,
    billingAddress,
    setBillingAddress,
    waitingForCheckout,
    placeOrder,
    isPaymentMissing: !isReady || (requiresBillingAddress && !isBillingValid),
    // A cart that is still being saved goes ahead of its order: a press right after the tip counts.
    isBlocked: !tipIsValid || !isLinked || isAddressMissing,
  };
}
