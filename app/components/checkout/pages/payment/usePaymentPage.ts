import { reaction } from 'mobx';
import { useEffect, useEffectEvent, useState } from 'react';
import { matchesPattern } from '../../../../shared/forms/patterns';
import { sameId } from '../../../../shared/records/common';
import type { PaymentType } from '../../../../shared/records/payment';
import type { UserAddress } from '../../../../shared/records/user';
import { succeeds } from '../../../../shared/util/succeeds';
import { type Services, useServices } from '../../../../shell/services';
import { OrderChoices } from '../../../cart/order/orderChoices';
import { isLocationComplete } from '../../../context/addressRules/addressRules';
import { saveBillingAddress } from '../../../payment/billing/billingAddress';
import { CartPaymentStore } from '../../../payment/core/cartPayment';
import { type GatewayFormHost, PaymentGateway } from '../../../payment/core/paymentGateway';
import { getPaymentTypes } from '../../../payment/core/paymentTypes';
import { AlcoholValidation } from '../../alcohol/alcoholValidation';
import { CheckoutService } from '../../core/checkoutService';
import { createOrderChangedError, OrderStopped } from '../../placing/orderStopped';
import { fetchValidatedTotal } from '../../placing/verifyOrder';
import { useCartPayment } from '../../steps/payment/useCartPayment';
import { withProfileContact } from '../../steps/profileContact';

/** If the record can't be fetched, the page starts with an empty one. */
export async function fetchPayment({ cartService, get }: Services) {
  const store = get(CartPaymentStore);
  const cartId = cartService.getCartId();
  await store.fetch().catch(() => store.startEmpty(cartId ?? ''));
}

/** State and actions of `PaymentPage`. */
export function usePaymentPage() {
  const services = useServices();
  const { addressList, auth, cartService, config, get } = services;
  const { modals, reservationService, rootScope, router } = services;
  const [gateways, checkout] = [get(PaymentGateway), get(CheckoutService)];
  const isDelivery = auth.intent.delivery();
  const fulfillmentType = reservationService.reservation?.timeslot.fulfillment_type ?? auth.getContext().intent;
  const types = getPaymentTypes(services, fulfillmentType);
  const { payment, type, ...cartPayment } = useCartPayment(types, fulfillmentType);

  const [cartIsValidated, setValidated] = useState(false);
  const [tipIsValid, setTipValid] = useState(true);
  const [hasSelectedType, setHasSelectedType] = useState(false);
  const [typedAddress, setBillingAddress] = useState<UserAddress>();
  const billingAddress = typedAddress ?? auth.user?.billing_address ?? {};
  const { requiresBillingAddress } = checkout;
  const isBillingValid =
    isLocationComplete(billingAddress) && matchesPattern(config.postalCodePattern, billingAddress.postal_code ?? '');

  const cart_id = cartService.getCartId() ?? '';
  const validateCart = () =>
    cartService.validateCart({ cart_id, with_fees: true }).then(
      () => setValidated(true),
      () => {},
    );

  /** False if a change of the context in the header has removed the address or the reservation. */
  const isScheduled = () => Boolean(reservationService.reservation) && !auth.isDeliveryContextInvalid();
  /** Also true while a dialog is open: the shopper has to read why the reservation is gone. */
  const canStay = () => isScheduled() || reservationService.isHandlingExpiry || modals.dialogs.length > 0;
  const start = useEffectEvent(() => {
    void validateCart();
    const openReservationPage = () => {
      if (checkout.isPlacingOrder || !auth.isRegisteredUser()) return;
      void router.stateService.go('main.checkout.reservation.confirmation');
    };
    const disposers = [
      rootScope.on('reservationExpired', openReservationPage),
      // Another device may start order edit mode.
      reaction(
        () => get(OrderChoices).subject,
        () => void fetchPayment(services),
      ),
      reaction(canStay, (isStill) => isStill || openReservationPage(), { fireImmediately: true }),
    ];
    return () => {
      for (const dispose of disposers) dispose();
    };
  });
  useEffect(() => start(), []);

  /** The address can change in the header, and is unknown on a direct visit. */
  const { address_id } = auth.getContext();
  const hasOtherAddress = config.enableMultipleDeliveryAddresses && !sameId(checkout.deliveryAddress?.id, address_id);
  const isAddressUnknown = isDelivery && (!checkout.deliveryAddress || hasOtherAddress);
  const loadDeliveryAddress = useEffectEvent(async () => {
    await checkout.fetchContact();
    if (!isAddressUnknown) return;
    const address = await checkout.getSelectedDeliveryAddress();
    // The address of an edited order may have no id.
    checkout.setDeliveryAddress(
      address ? withProfileContact(services, { ...address, id: address.id ?? address_id }) : null,
    );
  });
  useEffect(() => void loadDeliveryAddress().catch(() => {}), [address_id]);

  function choose(next: PaymentType) {
    setHasSelectedType(true);
    cartPayment.choose(next);
  }

  const isLinked =
    auth.user?.status === 'trial' || !isDelivery || !config.trellisco.enableAccountLinking || auth.user?.tl_linked;
  const isAddressMissing =
    isAddressUnknown || (isDelivery && config.enableMultipleDeliveryAddresses && !addressList.hasAddressItems);
  const isReady = Boolean(type && gateways.getService(type).status.ready);

  const waitingForCheckout = checkout.isPlacingOrder;
  /** If the first validation failed, the shopper has not seen the fees yet. */
  async function showFees() {
    if (cartIsValidated) return;
    await fetchValidatedTotal(services);
    throw createOrderChangedError(['total']);
  }
  async function storeBillingAddress() {
    if (requiresBillingAddress && !(await saveBillingAddress(services, billingAddress))) throw new OrderStopped('');
  }
  /** After a failed order: its data may have changed on another device. */
  async function refreshAfterFailure(failure: unknown) {
    // A redirect to the order or the cart is pending.
    if (rootScope.requestedTransition) return;
    // Without a message the shopper has already seen the reason, and a validation would show it again.
    if (!(failure instanceof OrderStopped) || failure.message) void validateCart();
    await reservationService.fetch().catch(() => {});
    if (!reservationService.reservation) void router.stateService.go('main.checkout.reservation.confirmation');
  }
  async function placeOrder() {
    if (!payment || !type) return;
    // A login or a reload since the cart page has cleared the date of birth.
    const validation = get(AlcoholValidation);
    if (validation.shouldShowModal() && !(await succeeds(validation.open()))) return;
    const options = {
      cart_id,
      prepare: () => showFees().then(storeBillingAddress),
      checkoutErrorCallback: (failure: unknown) => void refreshAfterFailure(failure),
    };
    // `performCheckout` shows errors itself.
    checkout.performCheckout(payment, gateways.getService(type), options).catch(() => {});
  }

  const host: GatewayFormHost = { ...cartPayment.host, lastEditMode: hasSelectedType };

  return {
    types,
    type,
    fulfillmentType,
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
    // Stays enabled while the cart is being saved, because `placeOrder` waits for that: a click right after choosing a
    // tip has to work.
    isBlocked: !tipIsValid || !isLinked || isAddressMissing,
  };
}
