/*
 * Asks before it removes the card, and tracks the request in a single state that drives both the
 * loading button and the alert. `remove` ends in `close` on success and in `failed` on a
 * rejection, from where the shopper can try again or leave through `dismiss`.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Alert } from '../../../shared/kit/Alert';
import { Button } from '../../../shared/kit/Button';
import { WindowBody, WindowButtons, WindowHeader } from '../../../shared/kit/Window';
import type { WindowProps } from '../../../shared/modals/modals';
import { useServices } from '../../../shell/services';
import { texts } from './texts';

/** Asks whether the EBT card goes. It stays open when that failed. */
export const RemoveEbtCardWindow = observer(function RemoveEbtCardWindow({ close, dismiss }: WindowProps) {
  const { ebtCardService, lang, userAnalytics } = useServices();
  const [state, setState] = useState<'asking' | 'removing' | 'failed'>('asking');
  const { removeEBT, removeEBTCard, removeEBTConfirmation, removeEBTFailed } = texts.ebt;

  async function remove() {
    // Set before the request starts, which shows the button as loading and takes away the alert of
    // an earlier attempt.
    setState('removing');
    try {
      await ebtCardService.removeEbtCard();
      // Comes after the `await`, so only completed removals are counted.
      userAnalytics.logUserRemoveEbtCard();
      close();
    } catch {
      // The window is not closed here, as the alert is rendered inside it.
      setState('failed');
    }
  }

  return (
    <>
      <WindowHeader onClose={() => dismiss()}>{removeEBT}</WindowHeader>
      <WindowBody>
        {state === 'failed' && (
          <Alert type="error" live>
            {removeEBTFailed}
          </Alert>
        )}
        <p>
          {lang.templateAsString(removeEBTConfirmation, { lastFourDigits: ebtCardService.lastFourEbtDigits ?? '' })}
        </p>
      </WindowBody>
      <WindowButtons>
        <Button loading={state === 'removing'} onClick={() => void remove()}>
          {removeEBTCard}
        </Button>
        <Button variant="outline" onClick={() => dismiss()}>
          {texts.cancel}
        </Button>
      </WindowButtons>
    </>
  );
});
