/*
 * Lets the shopper write a note for the driver and choose unattended delivery, then stores both
 * with the order. The form shows layers: the saved note, the unsaved input over it, and on top a
 * forced `false` for unattended delivery if the cart has alcohol. Saving checks an edited order
 * first, merges the input into a newly read note, stores the result and only then reports it
 * through `onSave`. Copying the comment to the address comes last and can't make the step fail.
 */
import { observer } from 'mobx-react-lite';
import { type FormEvent, useEffect, useState } from 'react';
import { Alert } from '../../../shared/kit/Alert';
import { Button } from '../../../shared/kit/Button';
import { Checkbox } from '../../../shared/kit/Checkbox';
import { TextArea } from '../../../shared/kit/TextArea';
import { sameId } from '../../../shared/records/common';
import { useServices } from '../../../shell/services';
import { verifyEditedOrder } from '../../context/model/verifyEditedOrder';
import { CheckoutService } from '../core/checkoutService';
import { StepFrame } from '../core/StepFrame';
import { CHECKOUT_STEPS, type StepProps } from '../core/steps';
import './DeliveryInstructionsForm.css';
import { type DeliveryNote, getDeliveryNote, saveDeliveryNote } from './deliveryNote';
import type { NoteOptions } from './stepOrder';
import { texts } from './texts';

interface DeliveryInstructionsFormProps extends StepProps {
  options?: NoteOptions;
  onSave: (leaveUnattended: boolean) => void;
}

/** Step for instructions to the driver, including "leave at door". */
export const DeliveryInstructionsForm = observer(function DeliveryInstructionsForm(
  props: DeliveryInstructionsFormProps,
) {
  const { options, onSave, ...step } = props;
  const services = useServices();
  const { addressList, cartService, cartStoreService, config, get, rootScope } = services;
  const checkout = get(CheckoutService);
  /** Input that isn't saved yet. Kept until the shopper opens the step again, because the step may close by itself. */
  const [draft, setDraft] = useState<Partial<DeliveryNote>>();
  const [isSaving, setSaving] = useState(false);
  const [hasError, setHasError] = useState(false);
  const savedNote = getDeliveryNote(services, options);
  const hasAlcohol = cartService.getHasAlcohol();
  // Later entries win. With a saved note of "Ring twice" and `true`, a draft of only `{ comment:
  // 'Use the gate' }` gives "Use the gate" and `true`, or `false` if there is alcohol. An
  // undefined draft adds nothing. The cart is asked again instead of using `hasAlcohol`, because
  // `save` calls this after waiting, when the cart may have changed.
  const withDraft = (note: DeliveryNote) => ({
    ...note,
    ...draft,
    ...(cartService.getHasAlcohol() && { leaveUnattended: false }),
  });
  const { comment, leaveUnattended } = withDraft(savedNote);
  const labels = texts.orderDeliveryInstructions;
  const saved = cartService.getOrderDeliveryInstruction();
  // Compares the values as shown, not the draft. If alcohol forces `false` over a saved `true`,
  // the note therefore counts as unsaved.
  const isSaved =
    !cartStoreService.hasUnsentChanges &&
    comment === savedNote.comment &&
    leaveUnattended === savedNote.leaveUnattended;

  // The cart retries a lost update.
  useEffect(() => {
    if (isSaved) setHasError(false);
  }, [isSaved]);

  async function save(event: FormEvent) {
    event.preventDefault();
    setHasError(false);
    setSaving(true);
    try {
      // Another device may have changed the other field or the cart. `withDraft` overwrites only what was entered here.
      if (!(await verifyEditedOrder(services))) return setSaving(false);
      // `savedNote` comes from the render in which the form was submitted and may be outdated
      // after the wait, so the note is read again.
      const note = withDraft(getDeliveryNote(services, options));
      await saveDeliveryNote(services, note);
      setDraft(undefined);
      onSave(note.leaveUnattended);
      // Not awaited: the order already has the note, so the step is finished without this request,
      // and its failure isn't shown.
      saveToAddress(note.comment).catch(() => {});
    } catch (failure) {
      checkout.logCheckoutErrorAnalytics(failure);
      checkout.clearOrderDeliveryInstructions();
      setHasError(true);
    }
    // Reached after success and after failure. The early return above has to reset the flag
    // itself.
    setSaving(false);
  }

  /** Re-fetches the address, because another device may have changed it. */
  async function saveToAddress(instructions: string) {
    // Remembers the address before the request starts. Nothing is saved if that address is no
    // longer in the fetched list. Otherwise its other fields come from the fetched entry, and only
    // the instructions are replaced.
    const { deliveryAddress: shown } = checkout;
    if (!options?.syncSelectedAddress || !shown?.id) return;
    const address = (await addressList.fetchAddresses()).find(({ id }) => sameId(id, shown.id));
    if (address) await addressList.saveAddress({ ...address, instructions });
  }

  return (
    <StepFrame
      {...step}
      step={CHECKOUT_STEPS.ORDER_DELIVERY_INSTRUCTIONS}
      className="delivery-instructions-form"
      icon="icon-edit"
      title={labels.title}
      error={hasError && labels.saveError}
      summary={
        <>
          <p>{saved.comment}</p>
          {saved.leaveUnattended && <p>{labels.unattendedDelivery}</p>}
        </>
      }
      onEdit={() => {
        setDraft(undefined);
        step.edit({ step: CHECKOUT_STEPS.ORDER_DELIVERY_INSTRUCTIONS });
      }}
    >
      <form onSubmit={(event) => void save(event)}>
        <TextArea
          label={labels.subtitle}
          placeholder={labels.placeholder}
          rows={3}
          maxLength={config.orderNoteMaxLength ?? undefined}
          disabled={isSaving}
          value={comment}
          onChange={({ target }) => setDraft({ ...draft, comment: target.value })}
        />
        <Checkbox
          labelText={labels.unattendedDelivery}
          checked={leaveUnattended}
          disabled={hasAlcohol || rootScope.modifyingOrder || isSaving}
          onChange={({ target }) => setDraft({ ...draft, leaveUnattended: target.checked })}
        />
        <Alert type={hasAlcohol ? 'warning' : 'info'} smallText>
          {hasAlcohol
            ? labels.alcoholNotice
            : savedNote.leaveUnattended
              ? labels.warningWithUnattended
              : labels.warningWithoutUnattended}
        </Alert>
        <Button type="submit" loading={isSaving}>
          {texts.save}
        </Button>
      </form>
    </StepFrame>
  );
});
