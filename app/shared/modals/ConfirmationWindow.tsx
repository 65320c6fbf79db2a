/*
 * Shows a title, a message and two buttons, which answer through `close`: `true` for the first,
 * `false` for the second. The default texts are read from `lang` on each render.
 */
import { useAnalyticsProps } from '../../analytics/service/useAnalyticsProps';
import { useServices } from '../../shell/services';
import { Button } from '../kit/Button';
import { Markup } from '../markup/Markup';
import type { ConfirmationProps } from './confirmationModal';

/**
 * The default of `message` only replaces `undefined`. The title and the button texts use `||`, so
 * an empty string gets the default text as well.
 */
export function ConfirmationWindow({ title, message = '', confirm, cancel, close }: ConfirmationProps) {
  const { lang } = useServices();
  const analytics = useAnalyticsProps();
  return (
    <div className="error-modal confirmation-modal">
      <h1 className="modal-header">{title || lang.values.warning}</h1>
      <div className="modal-body">
        <Markup html={message} />
      </div>
      <Button
        id="confirmation-modal-confirm-button"
        className="mobile-bottom"
        aria-label={lang.aria.proceed}
        {...analytics.click('confirm modal ok button', 'click')}
        onClick={() => close(true)}
      >
        {confirm || lang.values.ok}
      </Button>
      <Button
        id="confirmation-modal-cancel-button"
        className="mobile-bottom"
        variant="outline"
        aria-label={lang.aria.cancel}
        {...analytics.click('confirm modal cancel button', 'click')}
        onClick={() => close(false)}
      >
        {cancel || lang.values.cancel}
      </Button>
    </div>
  );
}
