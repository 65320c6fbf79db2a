import { observer } from 'mobx-react-lite';
import { useEffect, useEffectEvent, useRef } from 'react';
import { useServices } from '../../../shell/services';
import { type RecaptchaAction, RecaptchaService } from './recaptchaService';

/** Global callbacks of the reCAPTCHA widget. */
interface PageHooks {
  onRecaptchaCheckboxSuccess?: (token: string) => void;
  onRecaptchaCheckboxExpired?: () => void;
  onRecaptchaCheckboxError?: () => void;
}

interface RecaptchaCheckboxProps {
  action: RecaptchaAction;
  onSuccess?: (token: string) => void;
  onExpired?: () => void;
  /** The widget failed to load or to verify. */
  onError?: () => void;
  /** Called after the first render of the widget. */
  onRender?: () => void;
}

/** In milliseconds. The widget is rendered again before its token expires. */
const LIFETIME = 110_000;

/** reCAPTCHA checkbox. Calls `onSuccess` with the token. */
export const RecaptchaCheckbox = observer(function RecaptchaCheckbox({ action, ...handlers }: RecaptchaCheckboxProps) {
  const { config, get } = useServices();
  const recaptchaService = get(RecaptchaService);
  const container = useRef<HTMLDivElement>(null);
  const renders = useRef(0);
  const isChecked = useRef(false);
  const call = useEffectEvent(<Name extends keyof typeof handlers>(name: Name, ...values: string[]) =>
    (handlers[name] as ((...values: string[]) => void) | undefined)?.(...values),
  );

  const render = useEffectEvent(async () => {
    renders.current += 1;
    const widget = document.createElement('div');
    widget.id = `g-recaptcha-${action}-${renders.current}`;
    Object.assign(widget.dataset, {
      sitekey: config.googleRecaptcha.siteKey,
      action,
      callback: 'onRecaptchaCheckboxSuccess',
      expiredCallback: 'onRecaptchaCheckboxExpired',
      errorCallback: 'onRecaptchaCheckboxError',
    });
    container.current?.replaceChildren(widget);
    await recaptchaService.renderCheckbox(widget.id);
  });

  useEffect(() => {
    const page = window as PageHooks;
    const callbacks: Required<PageHooks> = {
      onRecaptchaCheckboxSuccess: (token) => {
        isChecked.current = true;
        call('onSuccess', token);
      },
      onRecaptchaCheckboxExpired: () => call('onExpired'),
      onRecaptchaCheckboxError: () => call('onError'),
    };
    Object.assign(page, callbacks);
    if (!config.googleRecaptcha.siteKey) console.error('Missing Google reCAPTCHA Site Key!');
    render().then(
      () => call('onRender'),
      () => call('onError'),
    );
    const timer = setInterval(() => {
      // The new widget isn't checked.
      if (isChecked.current) call('onExpired');
      isChecked.current = false;
      render().catch(() => call('onError'));
    }, LIFETIME);
    return () => {
      clearInterval(timer);
      // A newer instance has replaced the callbacks.
      if (page.onRecaptchaCheckboxSuccess !== callbacks.onRecaptchaCheckboxSuccess) return;
      for (const name of Object.keys(callbacks) as (keyof PageHooks)[]) delete page[name];
    };
  }, [config]);

  return <div ref={container} id={`g-recaptcha-${action}`} />;
});
