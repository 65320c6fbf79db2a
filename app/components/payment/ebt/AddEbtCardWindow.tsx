/*
 * Takes an EBT card number in a window and passes it to `ebtCardService.addCard`. One `state`
 * value drives the form: a submission moves it to `adding`, which blocks further ones, and a
 * failure to `failed`, which shows the error and permits another try. The window closes by itself
 * only after a success.
 */
import { observer } from 'mobx-react-lite';
import { type FormEvent, useState } from 'react';
import { Button } from '../../../shared/kit/Button';
import { FontIcon } from '../../../shared/kit/Icon';
import { MaskedField } from '../../../shared/kit/MaskedField';
import { WindowBody, WindowButtons, WindowHeader } from '../../../shared/kit/Window';
import type { WindowProps } from '../../../shared/modals/modals';
import { useServices } from '../../../shell/services';
import { texts } from '../../../shell/texts';

/**
 * Counts digits without the spaces of the mask, whose last group of four is optional: 16 to 20
 * digits can be submitted.
 */
const SHORTEST = 16;

/** Takes the number of an EBT card. It stays open when the card could not be added. */
export const AddEbtCardWindow = observer(function AddEbtCardWindow({ close, dismiss }: WindowProps) {
  const { ebtCardService, mobileService } = useServices();
  const [number, setNumber] = useState('');
  // A single value rules out being pending and failed at once. `typing` is only the initial state:
  // after a failure the error stays during edits, until the next submission sets `adding`.
  const [state, setState] = useState<'typing' | 'adding' | 'failed'>('typing');
  const { addCard, ebtAddError, ebtCard, modalTitle } = texts.ebt;

  async function add(event: FormEvent) {
    event.preventDefault();
    if (number.length < SHORTEST || state === 'adding') return;
    setState('adding');
    try {
      await ebtCardService.addCard(number);
      close();
    } catch {
      // Whatever the cause, the same text is shown. The number is kept, so that the shopper can
      // correct it.
      setState('failed');
    }
  }

  return (
    <form noValidate onSubmit={(event) => void add(event)}>
      <WindowHeader closeLabel={texts.aria.modalClose} onClose={() => dismiss()}>
        {modalTitle}
      </WindowHeader>
      <WindowBody>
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
          // On iOS the keyboard would come up over the window.
          autoFocus={!mobileService.isIOS()}
          value={number}
          error={state === 'failed' && ebtAddError}
          onChange={setNumber}
        />
      </WindowBody>
      <WindowButtons>
        <Button type="submit" loading={state === 'adding'} disabled={number.length < SHORTEST}>
          {addCard}
        </Button>
        <Button variant="outline" onClick={() => dismiss()}>
          {texts.cancel}
        </Button>
      </WindowButtons>
    </form>
  );
});
