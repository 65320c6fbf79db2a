import { observer } from 'mobx-react-lite';
import { useEffect, useEffectEvent, useRef } from 'react';
import { RecaptchaService } from '../../components/account/signIn/recaptchaService';
import type { RecaptchaAction } from '../../shell/bus/constants';
import { useServices } from '../../shell/services';

/** What the outside widget calls, by name, on the page. */
interface PageHooks {
  onRecaptchaCheckboxSuccess?: (token: string) => void;
  onRecaptchaCheckboxExpired?: () => void;
  onRecaptchaCheckboxError?: () => void;
}

interface RecaptchaCheckboxProps {
  action: RecaptchaAction;
  onSuccess?: (token: string) => void;
  onExpired?: () => void;
  /** The box can't be drawn, or no longer be used. */
  onError?: () => void;
  /** Called when the box is drawn for the first time. */
  onRender?: () => void;
}

/** The box is drawn anew before its signature lapses. */
const LIFETIME = 110_000;

/** Asks the shopper to tick that they are a person. The form keeps the token that it is given. */
export const RecaptchaCheckbox = observer(function RecaptchaCheckbox({ action, ...handlers }: RecaptchaCheckboxProps) {
  const { config, get } = useServices();
  const recaptchaService = get(RecaptchaService);
  const container = useRef<HTMLDivElement>(null);
  const renders = useRef(0);
  const call = useEffectEvent(<Name extends keyof typeof handlers>(name: Name, ...values: string[]) =>
    (handlers[name] as ((...values: string[]) => void) | undefined)?.(...values),
  );

  const render = useEffectEvent(async () => {
    renders.current += 1;
    const box = document.createElement('div');
    box.id = `g-recaptcha-${action}-${renders.current}`;
    Object.assign(box.dataset, {
      sitekey: config.googleRecaptcha.siteKey,
      action,
      callback: 'onRecaptchaCheckboxSuccess',
      expiredCallback: 'onRecaptchaCheckboxExpired',
      errorCallback: 'onRecaptchaCheckboxError',
    });
    container.current?.replaceChildren(box);
    await recaptchaService.renderCheckbox(box.id);
  });

  useEffect(() => {
    const page = window as PageHooks;
    const own: Required<PageHooks> = {
      onRecaptchaCheckboxSuccess: (token) => call('onSuccess', token),
      onRecaptchaCheckboxExpired: () => call('onExpired'),
      onRecaptchaCheckboxError: () => call('onError'),
    };
    Object.assign(page, own);
    if (!config.googleRecaptcha.siteKey) console.error('Missing Google reCAPTCHA Site Key!');
    render().then(
      () => call('onRender'),
      () => call('onError'),
    );
    const timer = setInterval(() => render().catch(() => call('onError')), LIFETIME);
    return () => {
      clearInterval(timer);
      // A box that was made later has the hooks now.
      if (page.onRecaptchaCheckboxSuccess !== own.onRecaptchaCheckboxSuccess) return;
      for (const name of Object.keys(own) as (keyof PageHooks)[]) delete page[name];
    };
  }, [config]);

  return <div ref={container} id={`g-recaptcha-${action}`} />;
});
