import { useRef, useState } from 'react';
import { useServices } from '../../../shell/services';
import { RecaptchaCheckbox } from '../login/RecaptchaCheckbox';
import { type RecaptchaAction, RecaptchaService } from '../login/recaptchaService';

/** reCAPTCHA checkbox of a form, if enabled. */
export function useBotCheck(action: RecaptchaAction, isRequired = true) {
  const { config, get } = useServices();
  const recaptchaService = get(RecaptchaService);
  const [token, setToken] = useState('');
  const [attempt, setAttempt] = useState(0);
  const hasFailed = useRef(false);
  const isEnabled = isRequired && recaptchaService.isEnabled();
  return {
    checkbox: isEnabled && (
      <RecaptchaCheckbox
        key={attempt}
        action={action}
        onSuccess={setToken}
        onExpired={() => setToken('')}
        onError={() => {
          hasFailed.current = true;
        }}
      />
    ),
    /** True if the shopper has to check the checkbox first. Renders a checkbox that failed to load again. */
    isTokenMissing() {
      if (!isEnabled || token) return false;
      if (hasFailed.current) setAttempt(attempt + 1);
      hasFailed.current = false;
      return true;
    },
    /** For the request body. */
    recaptcha: isEnabled ? { token, siteKey: config.googleRecaptcha.siteKey } : undefined,
    /** Call this after a rejected request: a token is valid only once. */
    reset() {
      setToken('');
      if (isEnabled) void recaptchaService.resetLastCheckbox();
    },
  };
}
