/*
 * Shows the reCAPTCHA box in a window and reports its events to the callbacks in `reCaptchaSetup`.
 */
import { observer } from 'mobx-react-lite';
import { RecaptchaCheckbox } from '../../../shared/forms/RecaptchaCheckbox';
import { WindowBody, WindowHeader } from '../../../shared/kit/Window';
import type { WindowProps } from '../../../shared/modals/modals';
import type { RecaptchaSetup } from './recaptchaService';
import { texts } from './texts';

/** The bot check in a window of its own. */
export const RecaptchaWindow = observer(function RecaptchaWindow({
  reCaptchaSetup,
  close,
  dismiss,
}: { reCaptchaSetup: RecaptchaSetup } & WindowProps) {
  const { action, onRecaptchaExpired, onRecaptchaReady, onRecaptchaSuccess } = reCaptchaSetup;
  return (
    <>
      <WindowHeader inverse onClose={() => dismiss()}>
        {texts.confirm}
      </WindowHeader>
      <WindowBody>
        <RecaptchaCheckbox
          action={action}
          onRender={onRecaptchaReady}
          onSuccess={(token) => {
            // The token is handed over before the window closes, so code that waits for the
            // closing can already use it.
            onRecaptchaSuccess(token);
            close();
          }}
          onExpired={() => {
            // An expired check counts as a dismissal, not as a result. The close button dismisses
            // too, but calls none of the callbacks.
            onRecaptchaExpired();
            dismiss();
          }}
        />
      </WindowBody>
    </>
  );
});
