import { observer } from 'mobx-react-lite';
import { DialogBody, DialogHeader } from '../../../shared/kit/Dialog';
import type { DialogProps } from '../../../shared/modals/modals';
import { RecaptchaCheckbox } from './RecaptchaCheckbox';
import type { RecaptchaSetup } from './recaptchaService';
import { texts } from './texts';

/** The reCAPTCHA checkbox in a dialog. */
export const RecaptchaDialog = observer(function RecaptchaDialog({
  reCaptchaSetup,
  close,
  dismiss,
}: { reCaptchaSetup: RecaptchaSetup } & DialogProps) {
  const { action, onRecaptchaExpired, onRecaptchaReady, onRecaptchaSuccess } = reCaptchaSetup;
  return (
    <>
      <DialogHeader inverse onClose={() => dismiss()}>
        {texts.confirm}
      </DialogHeader>
      <DialogBody>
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
      </DialogBody>
    </>
  );
});
