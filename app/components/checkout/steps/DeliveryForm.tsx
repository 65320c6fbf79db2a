/*
 * Lets the shopper choose or enter the delivery address. Depending on the config, the body is an
 * address book with a save button or a single address form, and both lead to `save`. That
 * completes the contact, applies the address with `changeDeliveryAddress` and only then calls
 * `onSave`. The parent holds the error text, so messages leave through `onError` and come back as
 * `error`. The draft of an unfinished address is kept by the checkout service.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { trackCheckout, trackFulfillmentEdit } from '../../../analytics/flows/trackCheckout';
import { cityLine } from '../../../shared/filters/addresses';
import { telephone } from '../../../shared/filters/text';
import { getFormError } from '../../../shared/forms/errorText';
import { Alert } from '../../../shared/kit/Alert';
import { Button } from '../../../shared/kit/Button';
import { texts as dialogTexts } from '../../../shared/modals/texts';
import type { UserAddress } from '../../../shared/records/user';
import { focusSelector } from '../../../shared/util/pageTools';
import { useServices } from '../../../shell/services';
import { AddressBook } from '../../account/addresses/AddressBook';
import { AddressForm } from '../../account/addresses/AddressForm';
import { CONTACT_FIELDS, isAddressComplete, isLocationComplete } from '../../context/addressRules/addressRules';
import { CheckoutService } from '../core/checkoutService';
import { StepFrame } from '../core/StepFrame';
import { CHECKOUT_STEPS, type StepProps } from '../core/steps';
import './DeliveryForm.css';
import { changeDeliveryAddress } from './fulfillmentChanges';
import { isProfileContactComplete, withProfileContact } from './profileContact';
import { texts } from './texts';

interface DeliveryFormProps extends StepProps {
  address: UserAddress | null;
  /** Why the last entered address can't be delivered to. */
  error?: string;
  onError: (error: string) => void;
  onSave: (address: UserAddress, hasStoreChanged: boolean) => Promise<void>;
  onCancel: () => void;
}

/** Step for the delivery address. */
export const DeliveryForm = observer(function DeliveryForm(props: DeliveryFormProps) {
  const { address, error, onError, onSave, onCancel, ...step } = props;
  const services = useServices();
  const { config, get } = services;
  const checkout = get(CheckoutService);
  /** Selected in the address book, but not saved yet. */
  const [selected, setSelected] = useState<UserAddress>();
  // While an address is being edited in the address book, the save button of this step is hidden.
  const [isEditing, setEditing] = useState(false);
  const [isSaving, setSaving] = useState(false);
  // An unsaved selection wins over the address of the order. With neither of them, the forms start
  // from an empty object.
  const current = selected ?? address ?? {};
  const hasContact = isProfileContactComplete(services);
  const formProps = {
    validateAddress: config.enableExternalAddressValidation,
    draft: checkout.addressDraft,
    onDraftChange: (draft?: UserAddress) => checkout.setAddressDraft(draft),
  };

  function enterEditMode() {
    // Otherwise a selection left from the last time the step was open would still win over
    // `address`.
    setSelected(undefined);
    step.edit({ step: CHECKOUT_STEPS.DELIVERY });
    trackCheckout(services, (analytics) => analytics.viewFulfillmentOptions());
  }

  async function save(address: UserAddress) {
    if (isSaving) return;
    const next = withProfileContact(services, address);
    // Leaves before `isSaving` is set, so an incomplete address causes neither a request nor a
    // tracked edit. The result is `undefined`, which `saveFromForm` treats as not saved.
    if (!isAddressComplete(next)) return onError(texts.fillRequiredFieldsErrorMessage);
    // The message is about the previous address.
    if (error) onError('');
    setSaving(true);
    // Becomes true only after `onSave` has finished. If `changeDeliveryAddress` gives no result,
    // no message is set here, but the edit is still tracked as unsuccessful.
    let success = false;
    try {
      const result = await changeDeliveryAddress(services, next);
      if (result) {
        await onSave(next, result.hasStoreChanged);
        // Cleared only on success. After a failure the chosen address stays selected, so the
        // shopper can save it again.
        setSelected(undefined);
        success = true;
      }
    } catch (failure) {
      // Also reached when `onSave` rejects, that is, after the address itself has already been
      // changed.
      onError(getFormError(services, failure));
    }
    // Runs after each outcome of the `try`, since the `catch` doesn't rethrow. Without it, the
    // address book would stay inert and the button would keep loading.
    setSaving(false);
    trackFulfillmentEdit(services, success);
    return success;
  }

  /** The closed form was longer: without a change of the step, phones would show the content below. */
  async function saveFromForm(address: UserAddress) {
    if (!(await save(address))) focusSelector('.delivery-form');
  }

  return (
    <StepFrame
      {...step}
      step={CHECKOUT_STEPS.DELIVERY}
      className="delivery-form"
      icon="icon-pin"
      title={texts.deliveryAddress}
      summary={<Summary address={address ?? {}} />}
      onEdit={enterEditMode}
    >
      {error && (
        <Alert type="error" live>
          <strong>{dialogTexts.error}</strong> {error}
        </Alert>
      )}
      {config.enableMultipleDeliveryAddresses ? (
        <>
          {/* The selection can't change while the address is being saved. */}
          <div inert={isSaving}>
            <AddressBook
              selectableAddresses="radio"
              currentAddress={current}
              {...formProps}
              {...(hasContact ? { optionalFields: CONTACT_FIELDS } : { asksForContact: true })}
              selectAddressCallback={(next, isSavedAtOnce) => {
                // Passes `next` on directly, because `current` still holds the previous selection
                // until the next render. An address that isn't saved at once is only selected and
                // waits for the save button, which `setEditing(false)` brings back.
                setSelected(next);
                setEditing(false);
                return isSavedAtOnce ? saveFromForm(next) : undefined;
              }}
              editAddressCallback={(edited) => setEditing(Boolean(edited))}
            />
          </div>
          {!isEditing && (
            <Button loading={isSaving} onClick={() => void save(current)}>
              {texts.save}
            </Button>
          )}
        </>
      ) : (
        <AddressForm
          data={current}
          {...formProps}
          onSave={(next) => void save(next)}
          onCancel={onCancel}
          asksForContact={!hasContact}
        />
      )}
    </StepFrame>
  );
});

/** Shows the address if it is complete, and the contact. */
const Summary = observer(function Summary({ address }: { address: UserAddress }) {
  const { address1, address2, city, first_name, last_name, phone_number } = address;
  // With both street and city missing, the prompt replaces the whole summary, contact included. If
  // only one of them is missing, the contact can still appear, while the address lines depend on
  // `isLocationComplete`.
  if (!address1 && !city) return texts.addDeliveryAddress;
  const hasName = first_name && last_name;
  return (
    <>
      {isLocationComplete(address) && (
        <>
          {[address1, address2].filter(Boolean).join(', ')}
          <br />
          {cityLine(address)}
        </>
      )}
      {hasName && (
        <div>
          {first_name} {last_name}
          {phone_number && `, ${telephone(phone_number)}`}
        </div>
      )}
      {phone_number && <small>{texts.contactInformationDisclaimer}</small>}
    </>
  );
});
