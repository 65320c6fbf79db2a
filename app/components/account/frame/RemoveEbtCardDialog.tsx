/*
 * Takes one card removal through the states confirming, removing and failed. The remove button
 * calls the card service, then logs the event, then closes; a rejection shows an alert and leaves
 * the button ready for another try. The header and the cancel button only call `dismiss` and start
 * no removal.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Alert } from '../../../shared/kit/Alert';
import { Button } from '../../../shared/kit/Button';
import { DialogBody, DialogButtons, DialogHeader } from '../../../shared/kit/Dialog';
import type { DialogProps } from '../../../shared/modals/modals';
import { useServices } from '../../../shell/services';
import { texts } from './texts';

/** Confirms the removal of the EBT card. Stays open after a failure. */
export const RemoveEbtCardDialog = observer(function RemoveEbtCardDialog({ close, dismiss }: DialogProps) {
  const { ebtCardService, lang, userAnalytics } = useServices();
  const [state, setState] = useState<'confirming' | 'removing' | 'failed'>('confirming');
  const { removeEBT, removeEBTCard, removeEBTConfirmation, removeEBTFailed } = texts.ebt;

  async function remove() {
    // Also replaces `failed` on a second try, so the old alert disappears while the button shows
    // that it is loading.
    setState('removing');
    try {
      await ebtCardService.removeEbtCard();
      // Reached only once the service has resolved, so a failed removal is not logged.
      userAnalytics.logUserRemoveEbtCard();
      close();
    } catch {
      setState('failed');
    }
  }

  return (
    <>
      <DialogHeader onClose={() => dismiss()}>{removeEBT}</DialogHeader>
      <DialogBody>
        {state === 'failed' && (
          <Alert type="error" live>
            {removeEBTFailed}
          </Alert>
        )}
        <p>
          {lang.templateAsString(removeEBTConfirmation, { lastFourDigits: ebtCardService.lastFourEbtDigits ?? '' })}
        </p>
      </DialogBody>
      <DialogButtons>
        <Button loading={state === 'removing'} onClick={() => void remove()}>
          {removeEBTCard}
        </Button>
        <Button variant="outline" onClick={() => dismiss()}>
          {texts.cancel}
        </Button>
      </DialogButtons>
    </>
  );
});
