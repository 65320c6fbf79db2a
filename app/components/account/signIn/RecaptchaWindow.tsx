import { RecaptchaCheckbox } from '../../../shared/forms/RecaptchaCheckbox';
import { WindowBody, WindowHeader } from '../../../shared/kit/Window';
import type { WindowProps } from '../../../shared/modals/modals';
import { useServices } from '../../../shell/services';
import type { RecaptchaSetup } from './recaptchaService';

/** The bot check in a window of its own. */
export function RecaptchaWindow({ reCaptchaSetup, close, dismiss }: { reCaptchaSetup: RecaptchaSetup } & WindowProps) {
  const { lang } = useServices();
  const { action, onRecaptchaExpired, onRecaptchaReady, onRecaptchaSuccess } = reCaptchaSetup;
  return (
    <>
      <WindowHeader inverse onClose={() => dismiss()}>
        {lang.values.confirm}
      </WindowHeader>
      <WindowBody>
        <RecaptchaCheckbox
          action={action}
          onRender={onRecaptchaReady}
          onSuccess={(token) => {
            onRecaptchaSuccess(token);
            close();
          }}
          onExpired={() => {
            onRecaptchaExpired();
            dismiss();
          }}
        />
      </WindowBody>
    </>
  );
}
