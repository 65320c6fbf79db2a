/*
 * Asks for the number of an EBT card and hands it to `ebtCardService.addCard`. The typed number,
 * the pending flag and the error text are local state. A submission sets the flag and clears the
 * old error, then either closes the dialog or puts the error at the field and frees the button for
 * another try.
 */
import { observer } from 'mobx-react-lite';
import { type FormEvent, useState } from 'react';
import { isRejected } from '../../../platform/http/apiFailure';
import { getErrorText } from '../../../shared/forms/errorText';
import { Button } from '../../../shared/kit/Button';
import { DialogBody, DialogButtons, DialogHeader } from '../../../shared/kit/Dialog';
import { FontIcon } from '../../../shared/kit/Icon';
import { MaskedField } from '../../../shared/kit/MaskedField';
import type { DialogProps } from '../../../shared/modals/modals';
import { useServices } from '../../../shell/services';
import { texts } from '../../../shell/texts';

/**
 * The mask takes 16 digits and an optional group of four more, so a number is complete from 16
 * digits on. `number` is counted without the mask's spaces: 15 digits show as 18 characters, yet
 * the button stays disabled.
 */
const MIN_LENGTH = 16;

/** Adds an EBT card. Stays open after a failure. */
export const AddEbtCardDialog = observer(function AddEbtCardDialog({ close, dismiss }: DialogProps) {
  const { ebtCardService, mobileService } = useServices();
  const [number, setNumber] = useState('');
  const [isAdding, setAdding] = useState(false);
  const [error, setError] = useState('');
  const { addCard, ebtAddError, ebtCard, modalTitle } = texts.ebt;

  async function add(event: FormEvent) {
    event.preventDefault();
    // `isAdding` keeps a second submission from sending the card again while the first is pending.
    if (number.length < MIN_LENGTH || isAdding) return;
    setAdding(true);
    setError('');
    try {
      await ebtCardService.addCard(number);
      close();
    } catch (failure) {
      // A rejected request gets the text about checking the card number; other failures get the
      // text that `getErrorText` finds for them.
      setError(isRejected(failure) ? ebtAddError : getErrorText(failure));
      // Only a failure resets the flag. After a success the dialog closes, and the button shows
      // its loading state until then.
      setAdding(false);
    }
  }

  return (
    <form noValidate onSubmit={(event) => void add(event)}>
      <DialogHeader closeLabel={texts.aria.modalClose} onClose={() => dismiss()}>
        {modalTitle}
      </DialogHeader>
      <DialogBody>
        <MaskedField
          label={
            <>
              <FontIcon className="icon-card" /> {ebtCard}
            </>
          }
          mask="0000 0000 0000 0000[ 0000]"
          required
          inputMode="numeric"
          autoComplete="off"
          // On iOS the keyboard would cover the dialog.
          autoFocus={!mobileService.isIOS()}
          value={number}
          error={error}
          onChange={(value) => {
            // An edit also removes the error, which was about the number as it was before.
            setNumber(value);
            setError('');
          }}
        />
      </DialogBody>
      <DialogButtons>
        <Button type="submit" loading={isAdding} disabled={number.length < MIN_LENGTH}>
          {addCard}
        </Button>
        <Button variant="outline" onClick={() => dismiss()}>
          {texts.cancel}
        </Button>
      </DialogButtons>
    </form>
  );
});
