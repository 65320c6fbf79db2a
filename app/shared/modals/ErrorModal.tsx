/*
 * Connects an error dialog's fields to `ErrorWindow`. Each button logs its click, runs the
 * caller's callback and then settles the dialog, so a callback that throws leaves it open.
 */
import { observer } from 'mobx-react-lite';
import { useServices } from '../../shell/services';
import { ErrorWindow } from './ErrorWindow';
import type { ErrorModalFields } from './errorModalService';
import type { DialogProps } from './modals';
import { texts } from './texts';

export const ErrorModal = observer(function ErrorModal({ close, dismiss, ...fields }: ErrorModalFields & DialogProps) {
  const { analytics, config } = useServices();

  function handleClose() {
    analytics.logEvent('error modal ok button', 'click');
    fields.onClose?.();
    close();
  }

  // Runs for the second button only. Escape dismisses the dialog from `DialogStack`, without this
  // log entry or `onDismiss`.
  function handleDismiss() {
    analytics.logEvent('error modal cancel button', 'click');
    fields.onDismiss?.();
    dismiss();
  }

  // `config.errorModal` comes last and so wins over the props above it.
  return (
    <div className="error-modal">
      <ErrorWindow
        errorTitle={fields.title || texts.error}
        body={fields.message}
        primaryButtonContent={fields.okText}
        secondaryButtonContent={fields.cancelText}
        onClickPrimaryButton={handleClose}
        onClickSecondaryButton={handleDismiss}
        requestId={fields.requestId}
        {...config.errorModal}
      />
    </div>
  );
});
