/*
 * Renders the first reservation step, where the shopper settles the delivery address or, for a
 * pickup, the contact. A thin outer component reads the context and gives the inner one a key, so
 * state belongs to one context. The inner component takes its state and actions from
 * `useAddressStep` and shows either the address book or the contact form. Both continue buttons
 * call the same save action, which leads to the confirmation step if it succeeds.
 */
import { observer } from 'mobx-react-lite';
import { useAnalyticsProps } from '../../../../shared/hooks/useAnalyticsProps';
import { Button } from '../../../../shared/kit/Button';
import { Markup } from '../../../../shared/markup/Markup';
import { useServices } from '../../../../shell/services';
import { AddressBook } from '../../../account/addresses/AddressBook';
import { CONTACT_FIELDS } from '../../../context/addressRules/addressRules';
import { CheckoutService } from '../../core/checkoutService';
import { getContinueLabel } from '../../core/getContinueLabel';
import { ContactFields } from './ContactFields';
import { PickupStore } from './PickupStore';
import { ShoppingModeHeader } from './ShoppingModeHeader';
import { texts } from './texts';
import { useAddressStep } from './useAddressStep';

/** Delivery address or contact for a pickup. Remounts when the context changes in the header. */
export const AddressStep = observer(function AddressStep() {
  // The joined values form the key: id 7, "1 Main St" and "12345" give "7,1 Main St,12345". If one
  // of them changes, React discards the inner component with its form values, selection and
  // editing flag, which would otherwise still describe the previous address.
  const { address_id, deliveryPostalCode, street_address } = useServices().auth.getContext();
  return <Step key={[address_id, street_address, deliveryPostalCode].join()} />;
});

const Step = observer(function Step() {
  const services = useServices();
  const { config, get, mobileService, shoppingSelectorService } = services;
  const checkout = get(CheckoutService);
  const { click } = useAnalyticsProps();
  const step = useAddressStep();
  const isDelivery = step.intent === 'delivery';
  // Returns `false`, which React renders as nothing, while an address is being edited, so the step
  // can't be left with an unsaved draft. `position` only distinguishes the two buttons in
  // analytics.
  const renderContinueButton = (position: 'top' | 'bottom', label: string) =>
    !step.isEditing && (
      <Button
        loading={step.isSaving}
        disabled={shoppingSelectorService.isShowing()}
        {...click(`fulfillment address ${position} save button`, 'click')}
        onClick={step.saveDeliveryAddress}
      >
        {label}
      </Button>
    );
  return (
    <>
      <ShoppingModeHeader />
      <div className="reservation-title">
        <h1>{isDelivery ? texts.whereOrderDelivered : texts.confirmContactInformation}</h1>
        {!mobileService.isMobile && renderContinueButton('top', texts.continue)}
      </div>
      {step.hasAddressBook ? (
        <AddressBook
          selectableAddresses="radio"
          currentAddress={step.initial}
          validateAddress={config.enableExternalAddressValidation}
          draft={checkout.addressDraft}
          onDraftChange={(draft) => checkout.setAddressDraft(draft)}
          asksForContact={step.asksForContact}
          optionalFields={step.asksForContact ? [] : CONTACT_FIELDS}
          selectAddressCallback={step.select}
          editAddressCallback={step.edit}
        />
      ) : (
        <ContactFields ref={step.fields} form={step.form} isDelivery={isDelivery} />
      )}
      {(!isDelivery || config.checkout.showMapWhenDelivery) && <PickupStore isPickup={!isDelivery} />}
      <footer>
        {isDelivery && (
          <p>
            <Markup html={texts.changeDeliveryAddressWarning} />
          </p>
        )}
        <div className="checkout-bottom">{renderContinueButton('bottom', getContinueLabel(services))}</div>
      </footer>
    </>
  );
});
