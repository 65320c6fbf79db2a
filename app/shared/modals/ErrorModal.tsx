import { useServices } from '../../shell/services';
import { Button } from '../kit/Button';
import { Markup } from '../markup/Markup';
import type { ErrorModalFields } from './errorModalService';
import type { WindowProps } from './modals';

export function ErrorModal({ close, dismiss, ...fields }: ErrorModalFields & WindowProps) {
  const { analytics, lang } = useServices();

  function handleClose() {
    analytics.logEvent('error modal ok button', 'click');
    fields.onClose?.();
    close();
  }

  function handleDismiss() {
    analytics.logEvent('error modal cancel button', 'click');
    fields.onDismiss?.();
    dismiss();
  }

  return (
    <div className="error-modal">
      <h1>{fields.title || lang.values.error}</h1>
      <Markup html={fields.message} />
      {fields.okText && <Button onClick={handleClose}>{fields.okText}</Button>}
      {fields.cancelText && (
        <Button variant="outline" onClick={handleDismiss}>
          {fields.cancelText}
        </Button>
      )}
    </div>
  );
}
