/*
 * Collects a card number and an amount and passes them to `addGiftCard`. The input lives in one
 * `entry` object that `field` connects to both text fields. Submitting locks the form through
 * `isLoading`, then either closes the dialog or unlocks it with the input intact, so the shopper
 * can correct it.
 */
import { observer } from 'mobx-react-lite';
import { type FormEvent, useState } from 'react';
import { Button } from '../../../shared/kit/Button';
import { DialogBody, DialogButtons, DialogHeader } from '../../../shared/kit/Dialog';
import { TextField } from '../../../shared/kit/TextField';
import type { DialogProps } from '../../../shared/modals/modals';
import { useServices } from '../../../shell/services';
import { addGiftCard, type GiftCardEntry, removeSpaces } from './giftCards';
import { texts } from './texts';

/** Adds a gift card. Stays open after a failure. */
export const GiftCardDialog = observer(function GiftCardDialog({ close, dismiss }: DialogProps) {
  const services = useServices();
  const { isMobile } = services.mobileService;
  const [entry, setEntry] = useState<GiftCardEntry>({ card_number: '', amount: '' });
  const [isLoading, setLoading] = useState(false);
  const { enterAmount, enterGiftCard, title } = texts.giftCard;

  async function submitAddGiftCard(event: FormEvent) {
    // Without this the browser would submit the form itself and load a new page.
    event.preventDefault();
    // The Enter key can submit too, so a second request is prevented here and not just by the
    // button's state.
    if (isLoading) return;
    setLoading(true);
    // `isLoading` stays true on success, so nothing can be submitted while the dialog closes.
    if (await addGiftCard(services, entry)) close();
    else setLoading(false);
  }

  // Builds the props that both fields have in common. `name` is also the key in `entry`, so a
  // change replaces that value and keeps the other.
  const field = (name: keyof GiftCardEntry, label: string) => ({
    label,
    name,
    placeholder: label,
    autoComplete: 'off',
    value: entry[name],
    // The cleaned text is what gets stored and shown again, so `addGiftCard` receives the value
    // that the shopper sees.
    onChange: (event: { target: { value: string } }) =>
      setEntry({ ...entry, [name]: removeSpaces(event.target.value) }),
  });
  // Calls `dismiss` without arguments, so that a click event isn't passed on as one.
  const cancel = () => dismiss();
  return (
    <form noValidate onSubmit={(event) => void submitAddGiftCard(event)}>
      <DialogHeader
        closeLabel={texts.aria.modalClose}
        onClose={isMobile ? undefined : cancel}
        onBack={isMobile ? cancel : undefined}
      >
        {title}
      </DialogHeader>
      <DialogBody className="gift-card-fields">
        <TextField
          {...field('card_number', enterGiftCard)}
          inputMode="numeric"
          autoFocus={!services.mobileService.isIOS()}
        />
        <TextField {...field('amount', enterAmount)} inputMode="decimal" />
      </DialogBody>
      <DialogButtons>
        <Button type="submit" loading={isLoading} fullWidth={isMobile}>
          {isMobile ? texts.apply : texts.submit}
        </Button>
      </DialogButtons>
    </form>
  );
});
