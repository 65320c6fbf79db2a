import { useRef, useState } from 'react';
import { RecaptchaCheckbox } from '../../../shared/forms/RecaptchaCheckbox';
import type { RecaptchaAction } from '../../../shell/bus/constants';
import { useServices } from '../../../shell/services';
import { RecaptchaService } from '../login/recaptchaService';

/** The box of a form that asks whether a person fills it in, where shoppers are asked that. */
export function useBotCheck(action: RecaptchaAction, isWanted = true) {
  const { config, get } = useServices();
  const recaptchaService = get(RecaptchaService);
  const [token, setToken] = useState('');
  const [attempt, setAttempt] = useState(0);
  const isBroken = useRef(false);
  const isEnabled = isWanted && recaptchaService.isEnabled();
  return {
    box: isEnabled && (
      <RecaptchaCheckbox
        key={attempt}
        action={action}
        onSuccess={setToken}
        onExpired={() => setToken('')}
        onError={() => {
          isBroken.current = true;
        }}
      />
    ),
    /** Nobody can tick a box that couldn't be drawn: whoever is asked for it gets another. */
    isMissing() {
      if (!isEnabled || token) return false;
      if (isBroken.current) setAttempt(attempt + 1);
      isBroken.current = false;
      return true;
    },
    /** What the server is told. */
    answer: isEnabled ? { token, siteKey: config.googleRecaptcha.siteKey } : undefined,
    /** After a refusal: each answer can be used only once. */
    startOver() {
      setToken('');
      if (isEnabled) void recaptchaService.resetLastCheckbox();
    },
  };
}
