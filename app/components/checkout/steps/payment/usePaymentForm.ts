/*
 * Decides when the payment step may be saved and what the form shows until then. Clicks, the
 * gateway's form (through `host.doSave`) and the edit mode effect all end up in `save`, which
 * checks type, card and billing address in turn before it calls `onSave`. Automatic saves fail
 * silently; manual ones count failed attempts, and that count controls whether errors are shown.
 * Payment data itself lives in the store behind `useCartPayment`, while typed address and error
 * state belong to this hook.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { trackCheckout } from '../../../../analytics/flows/trackCheckout';
import type { PaymentType } from '../../../../shared/records/payment';
import type { UserAddress } from '../../../../shared/records/user';
import { focusSelector } from '../../../../shared/util/pageTools';
import { useServices } from '../../../../shell/services';
import { saveBillingAddress } from '../../../payment/billing/billingAddress';
import { type GatewayFormHost, PaymentGateway } from '../../../payment/core/paymentGateway';
import { getOfferedPaymentTypes } from '../../../payment/core/paymentTypes';
import { GiftCardModalService } from '../../../payment/giftCards/giftCardModalService';
import { CheckoutService } from '../../core/checkoutService';
import { CHECKOUT_STEPS } from '../../core/steps';
import type { PaymentFormProps } from './PaymentForm';
import { useCartPayment } from './useCartPayment';

const { PAYMENT } = CHECKOUT_STEPS;

/** In milliseconds: how long a step opened by the shopper ignores automatic saves. */
const MIN_OPEN_TIME = 500;

/** State and actions of `PaymentForm`. */
export function usePaymentForm(props: PaymentFormProps) {
  const { abortEdit, edit, editMode, onSave, stepNames } = props;
  const services = useServices();
  const { auth, cartService, config, get } = services;
  const [gateways, checkout] = [get(PaymentGateway), get(CheckoutService)];

  const types = getOfferedPaymentTypes(services);
  const { payment, type, onlyType, ...cartPayment } = useCartPayment(types);
  const gateway = type && gateways.get(type);
  // Without a payment or a valid type the empty object makes `ready` and `loaded` undefined, so
  // the card counts as missing but not as loaded.
  const status = payment && type ? gateways.getCartService(payment).status : {};
  const isCardMissing = !status.ready && !gateway?.providesCardWithOrder;
  // Only the house account number is validated here.
  const isTypeValid = type === 'house_account' ? Boolean(status.ready) : Boolean(type);
  const isSingleOption = Boolean(onlyType && gateways.get(onlyType)?.noSettingsRequired);
  const isReadOnly = Boolean(cartService.getCartOrder()) && config.modifyOrder.readOnlyPayment;

  const [isNewCard, setNewCard] = useState(false);
  /** Number of attempts to save incomplete data. */
  const [failedAttempts, setFailedAttempts] = useState(0);
  /** True if the last failed attempt shows errors. Otherwise it only focuses the first missing field. */
  const [showsErrors, setShowsErrors] = useState(false);
  /** True if the billing address has just appeared after adding a card, so the shopper could not fill it in before. */
  const isAddressNew = useRef(false);
  const [hasBeenEdited, setEdited] = useState(editMode);
  // Setting state while rendering is allowed here because the condition is false on the next pass.
  // `hasBeenEdited` never goes back to false.
  if (editMode && !hasBeenEdited) setEdited(true);
  if (!editMode && failedAttempts) setFailedAttempts(0);
  const ignoresAutomaticSave = useRef(props.suppressInitialAutoClose);
  const [typedAddress, setBillingAddress] = useState<UserAddress>();
  const billingAddress = typedAddress ?? auth.user?.billing_address ?? {};
  const { requiresBillingAddress } = checkout;

  function choose(next: PaymentType) {
    setNewCard(false);
    setFailedAttempts(0);
    cartPayment.choose(next);
  }

  async function save(isAutomatic = false) {
    // The lock is released by the first automatic save that it blocks, 500 ms later, and not by
    // time alone. That save is dropped, not postponed.
    if (isAutomatic && ignoresAutomaticSave.current) {
      setTimeout(() => {
        ignoresAutomaticSave.current = false;
      }, MIN_OPEN_TIME);
      return;
    }
    const isAddressMissing = requiresBillingAddress && !checkout.isBillingAddressValid(billingAddress);
    // A missing card blocks the save only once the gateway has loaded; before that,
    // `isCardMissing` may just mean that the cards aren't known yet.
    if (!isTypeValid || (status.loaded && isCardMissing) || isAddressMissing) {
      if (isAutomatic) return;
      // After adding a card the first failure has `isAddressNew` true and `failedAttempts` 0, so
      // no errors are shown. The second has 1 attempt behind it and shows them.
      setShowsErrors(!isAddressNew.current || failedAttempts > 0);
      setFailedAttempts(failedAttempts + 1);
      isAddressNew.current = false;
      return;
    }
    // Don't save incomplete input, or input that was replaced by "same as delivery address".
    const isSameAddress = checkout.fulfillmentType === 'delivery' && checkout.isBillingAddressSameAsDelivery;
    const hasOwnAddress = requiresBillingAddress && !isAutomatic && !isSameAddress;
    // A failed request ends the save here, so the step stays open with the typed address.
    if (hasOwnAddress && !(await saveBillingAddress(services, billingAddress))) return;
    // The card is selected in the gateway's form, and replaces the one of an edited order.
    const card = payment?.auth_capture?.payment_instrument;
    // Digits on the card mean that it came with the edited order; an empty instrument replaces it.
    // A card without digits was selected in the gateway's form and is kept as a copy.
    if (!isAutomatic && gateway?.providesCardWithOrder)
      cartPayment.host.updatePayment?.({
        [gateway.key]: { payment_instrument: card?.last_four_digits ? {} : { ...card } },
      });
    onSave({ isValid: Boolean(status.ready), hasBeenEdited: requiresBillingAddress || hasBeenEdited, isAutomatic });
  }

  const handleEditMode = useEffectEvent(() => {
    // The order of the two cases matters: a read-only payment leaves edit mode at once and must
    // not be saved.
    if (editMode && isReadOnly) abortEdit();
    else if (editMode && isSingleOption && type) void save(true);
  });
  useEffect(() => handleEditMode(), [editMode, isSingleOption, type]);

  const addGiftCard = () =>
    void get(GiftCardModalService)
      .open()
      .catch(() => {});
  const host: GatewayFormHost = {
    ...cartPayment.host,
    lastEditMode: editMode,
    doSave: (isAutomatic) => void save(isAutomatic),
    toggleIsShowingAddCard(isShowing) {
      // Must be read before `setNewCard`: the address is new only when the card form was showing
      // and now closes.
      isAddressNew.current = isNewCard && !isShowing;
      setNewCard(isShowing);
    },
    addGiftCard: config.showGiftCards ? addGiftCard : undefined,
  };

  const isOtherMissing = stepNames.some((name) => name !== PAYMENT && !checkout.stepsStatuses[name].valid);
  const isIncomplete = isCardMissing || isNewCard || !isTypeValid;
  // Reports a gap only if the other steps in `stepNames` are valid, so that the shopper isn't sent
  // to two places.
  const isClosedIncomplete = Boolean(!editMode && hasBeenEdited && status.loaded && !isOtherMissing && isIncomplete);

  return {
    payment,
    types,
    type,
    gateway,
    host,
    isNewCard,
    failedAttempts,
    showsErrors: failedAttempts > 0 && showsErrors,
    isClosedIncomplete,
    canEdit: !props.hideChevron && !isSingleOption && !isReadOnly,
    enterEditMode() {
      edit({ step: PAYMENT });
      trackCheckout(services, (analytics) => analytics.viewPaymentOptions({ payment: {} }));
      focusSelector('.credit-card-list-selected-card input');
    },
    choose,
    save: () => void save(),
    requiresBillingAddress,
    billingAddress,
    setBillingAddress,
  };
}
