import { useRef, useState } from 'react';
import { RecaptchaCheckbox } from '../../../shared/forms/RecaptchaCheckbox';
import type { RecaptchaAction } from '../../../shell/bus/constants';
import { useServices } from '../../../shell/services';
import { RecaptchaService } from '../login/recaptchaService';

/** The box of a form that asks whether a person fills it in, where shoppers are asked that. */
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
    /** Nobody can tick a box that couldn't be drawn: whoever is asked for it gets another. */
    isTokenMissing() {
      if (!isEnabled || token) return false;
      if (hasFailed.current) setAttempt(attempt + 1);
      hasFailed.current = false;
      return true;
    },
    /** What the server is told. */
    recaptcha: isEnabled ? { token, siteKey: config.googleRecaptcha.siteKey } : undefined,
    /** After a refusal: each answer can be used only once. */
    reset() {
      setToken('');
      if (isEnabled) void recaptchaService.resetLastCheckbox();
    },
  };
}
