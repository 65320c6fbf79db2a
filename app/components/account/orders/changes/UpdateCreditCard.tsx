/*
 * Lets the shopper choose a card and, if configured, a billing address, and hands the resulting
 * payment record to `onSave`. The gateway area edits a local payment record. `save()` checks and
 * stores the address, lets the gateway verify the payment and only then reports it; the order
 * itself is left to the caller. A save starts either from the button here or from the gateway
 * area.
 */
import { observer } from 'mobx-react-lite';
import { useRef, useState } from 'react';
import { Alert } from '../../../../shared/kit/Alert';
import { Button } from '../../../../shared/kit/Button';
import { Markup } from '../../../../shared/markup/Markup';
import type { CartPayment, PaymentType } from '../../../../shared/records/payment';
import type { UserAddress } from '../../../../shared/records/user';
import { useServices } from '../../../../shell/services';
import { isLocationComplete } from '../../../context/addressRules/addressRules';
import { BillingInformationForm } from '../../../payment/billing/BillingInformationForm';
import { saveBillingAddress } from '../../../payment/billing/billingAddress';
import { PaymentGateway } from '../../../payment/core/paymentGateway';
import { GatewayArea } from '../../../payment/gateways/GatewayArea';
import { useLocalPayment } from '../../../payment/gateways/useLocalPayment';
import { texts } from './texts';
import '../../../checkout/core/StepFrame.css';
import './UpdateCreditCard.css';

interface UpdateCreditCardProps {
  /** Of the order. */
  fulfillmentType?: string;
  billingAddress?: UserAddress;
  paymentType: PaymentType;
  /** Initial payment record. It isn't modified. */
  payment: Partial<CartPayment>;
  /** Called once, with the payment record that contains the card, or with an error. */
  onSave: (
    saved: { payment: Partial<CartPayment>; error?: undefined } | { payment?: undefined; error: unknown },
  ) => void;
}

/** Replaces the card of a placed order. Nothing is saved until the shopper confirms a card. */
export const UpdateCreditCard = observer(function UpdateCreditCard(props: UpdateCreditCardProps) {
  const { fulfillmentType, paymentType, onSave } = props;
  const services = useServices();
  const { auth, config, get, mobileService } = services;
  // The payment type comes last in the record, so it wins over one that the initial payment may
  // contain.
  const { payment, updatePayment } = useLocalPayment({ ...props.payment, payment_type: paymentType });
  const [isNewCard, setNewCard] = useState(false);
  // The order's address is preferred, then the one of the shopper, then an empty one. Later
  // changes of the props don't replace what the shopper has entered.
  const [billingAddress, setBillingAddress] = useState(props.billingAddress ?? auth.user?.billing_address ?? {});
  const [isSameAddress, setSameAddress] = useState(true);
  // Counts saves in a row that were refused for an incomplete address. Above zero the alert and
  // the field errors are shown.
  const [failedAttempts, setFailedAttempts] = useState(0);
  // A ref changes at once, whereas state would wait for the next render and let a quick second
  // click start another save.
  const isSaving = useRef(false);
  const gateway = get(PaymentGateway).get(paymentType);

  async function save() {
    // Pickup orders need an address of their own even while `isSameAddress` is true, as there is
    // no delivery address to share. With billing information disabled, no address is needed at
    // all.
    const hasOwnAddress = config.enableBillingInformation && (!isSameAddress || fulfillmentType === 'pickup');
    const isMissing = hasOwnAddress && !isLocationComplete(billingAddress);
    // Set before the early return, so that the alert goes away as soon as a save finds the address
    // complete.
    setFailedAttempts(isMissing ? failedAttempts + 1 : 0);
    if (isMissing || isSaving.current) return;
    isSaving.current = true;
    try {
      // If the address isn't saved, `onSave` is not called and the shopper can try again, because
      // `finally` resets the flag.
      if (hasOwnAddress && !(await saveBillingAddress(services, billingAddress))) return;
      // Verification is optional for a gateway. Without it `paidWith` is undefined and adds
      // nothing below; otherwise its fields override those of the local payment.
      const paidWith = await get(PaymentGateway).getService(paymentType).verifyPayment?.();
      onSave({ payment: { ...payment, ...paidWith } });
    } catch (error) {
      onSave({ error });
    } finally {
      isSaving.current = false;
    }
  }

  // The button is left out while a new card is being added, and for gateways that hide it.
  // `doSave` of the gateway area is then the remaining way to save.
  const canSave = !gateway?.hideSaveButton && !isNewCard;
  const style = gateway?.newCheckoutCssClass ? `gateway-style_${gateway.newCheckoutCssClass}` : '';
  return (
    <section
      className={`checkout-form checkout-form--open update-credit-card gateway-type_${paymentType} ${style} ${
        isNewCard ? 'checkout-form--new-card' : ''
      }`}
    >
      <h3>{texts.updateCreditCard}</h3>
      <Markup html={texts.updateCreditCardNotice} />
      {failedAttempts > 0 && (
        <Alert type="error" live>
          {texts.fillRequiredInfoErrorMessage}
        </Alert>
      )}
      {config.enableBillingInformation && !isNewCard && (
        <BillingInformationForm
          title={texts.billingAddress}
          billingAddress={billingAddress}
          onChange={setBillingAddress}
          sameAsDeliveryAddress={isSameAddress}
          onSameAsDeliveryChange={setSameAddress}
          fulfillmentType={fulfillmentType}
          condensed={mobileService.isMobile}
          failedAttempts={failedAttempts}
          showsErrors={failedAttempts > 0}
        />
      )}
      <GatewayArea
        type={paymentType}
        payment={payment}
        updatePayment={updatePayment}
        toggleIsShowingAddCard={setNewCard}
        doSave={(isAutomatic) => {
          // Automatic requests are ignored: merely selecting a card must not change a placed
          // order.
          if (!isAutomatic) void save();
        }}
        lastEditMode
      />
      {canSave && <Button onClick={() => void save()}>{texts.save}</Button>}
    </section>
  );
});
