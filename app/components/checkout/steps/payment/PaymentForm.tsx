/*
 * Renders the payment step of the checkout inside a `StepFrame`, with a summary for the closed
 * state and the form for the open one. State and actions come from `usePaymentForm`, which
 * receives the full props; this component mostly decides which parts are visible. Choosing a radio
 * changes the type through the hook, and the type selects the `GatewayArea`, which gets its
 * callbacks from the same `host` object that the gift card button uses. While `isNewCard` is set,
 * the billing form and the buttons for gift cards and saving are left out.
 */
import { observer } from 'mobx-react-lite';
import { useId } from 'react';
import { useAnalyticsProps } from '../../../../shared/hooks/useAnalyticsProps';
import { Alert } from '../../../../shared/kit/Alert';
import { Button } from '../../../../shared/kit/Button';
import { Radio } from '../../../../shared/kit/Checkbox';
import { Markup } from '../../../../shared/markup/Markup';
import { useServices } from '../../../../shell/services';
import { BillingInformationForm } from '../../../payment/billing/BillingInformationForm';
import { getPaymentTypeLabel } from '../../../payment/core/paymentTypes';
import { GatewayArea } from '../../../payment/gateways/GatewayArea';
import { GiftCardList } from '../../../payment/giftCards/GiftCardList';
import { getGiftCardPayments } from '../../../payment/giftCards/giftCards';
import { CheckoutService } from '../../core/checkoutService';
import { StepFrame } from '../../core/StepFrame';
import { CHECKOUT_STEPS, type StepProps, type StepsStatuses } from '../../core/steps';
import './PaymentForm.css';
import { PaymentSummary } from './PaymentSummary';
import { texts } from './texts';
import { usePaymentForm } from './usePaymentForm';

/**
 * The component itself reads only the step props and `showDeferredPaymentNotice`. The others
 * matter to `usePaymentForm`, so the props object has to be handed on whole.
 */
export interface PaymentFormProps extends StepProps {
  /**
   * `isAutomatic`: the form selected a card after loading, without an action of the shopper. Open steps then stay open.
   */
  onSave: (saved: { isValid: boolean; hasBeenEdited: boolean; isAutomatic: boolean }) => void;
  /** Closes all steps. */
  abortEdit: () => void;
  /** Steps of this checkout. */
  stepNames: readonly (keyof StepsStatuses)[];
  /** The card is charged when the order is handed over. */
  showDeferredPaymentNotice?: boolean;
  /** The shopper opened the checkout for this step: it must not close automatically. */
  suppressInitialAutoClose?: boolean;
}

/** Payment step. The page has to fetch the record of `CartPaymentStore`. */
export const PaymentForm = observer(function PaymentForm(props: PaymentFormProps) {
  const { close, editMode, edit, showDeferredPaymentNotice } = props;
  const services = useServices();
  const { auth, cartService, config, get, mobileService } = services;
  const { click } = useAnalyticsProps();
  // Shared by the radios so that the browser treats them as one group, and unique to this form
  // instance so that the group can't merge with another one on the page.
  const name = useId();
  const { payment, types, type, gateway, host, isNewCard, ...form } = usePaymentForm(props);
  // One list serves both the closed summary and the open form, so they show the same cards. It is
  // computed from the cart's final total on each render, and stays empty if gift cards are turned
  // off, which hides both lists.
  const giftCards = config.showGiftCards
    ? getGiftCardPayments(payment?.gift_cards, cartService.getCartFinalTotal())
    : [];
  // Entries may be `false` or `undefined` and are filtered out before joining. With type
  // `auth_capture`, no gateway and no new card, the result is `payment-form
  // gateway-type_auth_capture`.
  const classes = [
    'payment-form',
    isNewCard && 'checkout-form--new-card',
    gateway?.newCheckoutCssClass && `gateway-style_${gateway.newCheckoutCssClass}`,
    type && `gateway-type_${type}`,
  ];
  // Holds whether the billing address equals the delivery address. The billing form reads and sets
  // that choice here, while the address itself goes through the hook.
  const checkout = get(CheckoutService);

  // The type choice appears only with at least two types. A gateway can hide the save button and
  // the gift card link separately. The deferred charge notice needs both the `auth_capture` type
  // and the prop.
  return (
    <StepFrame
      step={CHECKOUT_STEPS.PAYMENT}
      className={classes.filter(Boolean).join(' ')}
      icon="icon-card"
      title={texts.paymentMethod}
      editId="payment-form-edit-button"
      error={(form.showsErrors || form.isClosedIncomplete) && texts.fillRequiredInfoErrorMessage}
      summary={<PaymentSummary payment={payment} type={type} giftCards={giftCards} />}
      keepsMounted
      {...{ close, editMode, edit }}
      hideChevron={!form.canEdit}
      onEdit={form.enterEditMode}
    >
      <Markup html={texts.paymentWarning} />
      {types.length > 1 && (
        <fieldset className="payment-types">
          <legend className="visually-hidden">{texts.pleaseSelectPaymentMethod}</legend>
          {types.map((option) => (
            <Radio
              key={option}
              id={`payment-type-${option}`}
              name={name}
              labelText={getPaymentTypeLabel(services, option)}
              checked={option === type}
              onChange={() => form.choose(option)}
              {...click(`checkout payment ${option} button`, 'click')}
            />
          ))}
        </fieldset>
      )}
      {form.requiresBillingAddress && !isNewCard && (
        <BillingInformationForm
          title={texts.billingAddress}
          billingAddress={form.billingAddress}
          onChange={form.setBillingAddress}
          sameAsDeliveryAddress={checkout.isBillingAddressSameAsDelivery}
          onSameAsDeliveryChange={(isSame) => checkout.setBillingAddressSameAsDelivery(isSame)}
          fulfillmentType={auth.getContext().intent}
          condensed={mobileService.isMobile}
          failedAttempts={form.failedAttempts}
          showsErrors={form.showsErrors}
        />
      )}
      {type && <GatewayArea type={type} {...host} />}
      {giftCards.length > 0 && <GiftCardList cards={giftCards} template={texts.fromGiftCardNew} canRemove />}
      {config.showGiftCards && !isNewCard && !gateway?.hideGiftCardLink && (
        <Button
          id="payment-form-add-gift-card-button"
          variant="link"
          iconBefore="icon-plus"
          onClick={() => host.addGiftCard?.()}
        >
          {texts.giftCardHeader}
        </Button>
      )}
      {!gateway?.hideSaveButton && !isNewCard && (
        <Button id="payment-form-choose-payment-button" className="payment-form-save" onClick={form.save}>
          {texts.save}
        </Button>
      )}
      {type === 'auth_capture' && showDeferredPaymentNotice && (
        <Alert type="info" smallText>
          {texts.deferredAuthCaptureMessage}
        </Alert>
      )}
    </StepFrame>
  );
});
