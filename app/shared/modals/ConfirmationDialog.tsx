/*
 * Asks the user to confirm something and reports the answer through `close`, with `true` from the
 * first button and `false` from the second. Titles and button texts that the caller leaves out are
 * replaced by defaults.
 */
import { observer } from 'mobx-react-lite';
import { useServices } from '../../shell/services';
import { useAnalyticsProps } from '../hooks/useAnalyticsProps';
import { Button } from '../kit/Button';
import { DialogBody, DialogButtons, DialogHeader } from '../kit/Dialog';
import { Markup } from '../markup/Markup';
import type { ConfirmationProps } from './confirmationModal';
import { texts } from './texts';

/**
 * An empty string counts as left out. The `aria-label`s are only set along with the default button
 * texts: if `confirm` is "Delete", the button has no label, and its visible text is its accessible
 * name.
 */
export const ConfirmationDialog = observer(function ConfirmationDialog({
  title,
  message,
  confirm,
  cancel,
  close,
}: ConfirmationProps) {
  const { config } = useServices();
  // The buttons follow the alignment and direction that are configured for the error modal.
  const { errorModal } = config;
  const analytics = useAnalyticsProps();
  return (
    <div className="error-modal confirmation-modal">
      <DialogHeader inverse>{title || texts.warning}</DialogHeader>
      <DialogBody>
        <Markup html={message} />
      </DialogBody>
      <DialogButtons alignment={errorModal.buttonAlignment} direction={errorModal.buttonDirection}>
        <Button
          id="confirmation-modal-confirm-button"
          className="button mobile-bottom"
          aria-label={confirm ? undefined : texts.aria.proceed}
          {...analytics.click('confirm modal ok button', 'click')}
          onClick={() => close(true)}
        >
          {confirm || texts.ok}
        </Button>
        <Button
          id="confirmation-modal-cancel-button"
          className="button mobile-bottom"
          variant="outline"
          aria-label={cancel ? undefined : texts.cancel}
          {...analytics.click('confirm modal cancel button', 'click')}
          onClick={() => close(false)}
        >
          {cancel || texts.cancel}
        </Button>
      </DialogButtons>
    </div>
  );
});
