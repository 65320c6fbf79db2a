import { useRef, useState } from 'react';
import { RecaptchaCheckbox } from '../../../shared/forms/RecaptchaCheckbox';
import type { RecaptchaAction } from '../../../shell/bus/constants';
import { useServices } from '../../../shell/services';
import { RecaptchaService } from '../signIn/recaptchaService';

/** The box of a form that asks whether a person fills it in, where shoppers are asked that. */
export function useBotCheck(action: RecaptchaAction, isWanted = true) {
  const { config, get } = useServices();
  const recaptchaService = get(RecaptchaService);
  const [token, setToken] = useState('');
  const [attempt, setAttempt] = useState(0);
  const isDrawn = useRef(false);
  const isEnabled = isWanted && recaptchaService.isEnabled();
  return {
    box: isEnabled && (
      <RecaptchaCheckbox
        key={attempt}
        action={action}
        onRender={() => {
          isDrawn.current = true;
        }}
        onSuccess={setToken}
        onExpired={() => setToken('')}
      />
    ),
    /** Nobody can tick a box that couldn't be drawn: whoever is asked for it gets another. */
    isMissing() {
      if (!isEnabled || token) return false;
      if (!isDrawn.current) setAttempt(attempt + 1);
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
