import { useState } from 'react';
import { RecaptchaCheckbox } from '../../../shared/forms/RecaptchaCheckbox';
import type { RecaptchaAction } from '../../../shell/bus/constants';
import { useServices } from '../../../shell/services';
import { RecaptchaService } from '../signIn/recaptchaService';

/** The box of a form that asks whether a person fills it in, where shoppers are asked that. */
export function useBotCheck(action: RecaptchaAction, isWanted = true) {
  const { config, get } = useServices();
  const recaptchaService = get(RecaptchaService);
  const [token, setToken] = useState('');
  const isEnabled = isWanted && recaptchaService.isEnabled();
  return {
    box: isEnabled && <RecaptchaCheckbox action={action} onSuccess={setToken} onExpired={() => setToken('')} />,
    isMissing: isEnabled && !token,
    /** What the server is told. */
    answer: isEnabled ? { token, siteKey: config.googleRecaptcha.siteKey } : undefined,
    /** After a refusal: each answer can be used only once. */
    startOver() {
      setToken('');
      if (isEnabled) void recaptchaService.resetLastCheckbox();
    },
  };
}
