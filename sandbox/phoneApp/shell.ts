// Replaces the `cordova.js` of the native shell: turns any browser into a phone with the app.

import { closeTopWindow, openWindow, type Report, reportFrom } from './inAppWindows';
import { createPhone, defaultPhone, type Phone, type PhoneSettings } from './phone';
import { drawPhoneFrame, showPrompt } from './phoneFrame';
import { startApp } from './startApp';

type PhoneWindow = Window & { phone?: Phone & { pressBack(): void; reportFrom: typeof reportFrom } };

const AGENTS = {
  ios: 'Mozilla/5.0 (iPhone; CPU iPhone OS 18_0 like Mac OS X) AppleWebKit/605.1.15 (KHTML, like Gecko) Mobile/15E148',
  android:
    'Mozilla/5.0 (Linux; Android 15; Pixel 9) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/140.0.0.0 Mobile Safari/537.36',
};
const SETTINGS = 'phone-settings';

const app = window.parent === window ? undefined : (window.parent as PhoneWindow).phone;
if (app) {
  // A page of the shop in an in-app window. It runs as in a browser, without plug-ins.
  const report = (message: Report) => app.reportFrom(window, message);
  window.addEventListener('message', ({ data }) => {
    if (data?.phoneRun === undefined) return;
    // biome-ignore lint/security/noGlobalEval: the app runs its own scripts in these windows
    report({ phoneWindow: 'ran', run: data.phoneRun, result: window.eval(data.code) });
  });
  report({ phoneWindow: 'loadstart', url: window.location.href });
} else {
  const stored = JSON.parse(localStorage.getItem(SETTINGS) ?? '{}');
  const settings: PhoneSettings = { ...defaultPhone, ...stored };
  // The link only applies to the first start.
  localStorage.setItem(SETTINGS, JSON.stringify({ ...stored, link: undefined }));
  Object.defineProperty(navigator, 'userAgent', { value: AGENTS[settings.os] });
  const { phone, globals } = createPhone(settings, { showPrompt, openWindow });
  const started = startApp(settings.shell === 'none' ? {} : globals);
  const pressBack = () => closeTopWindow() || started.pressBack();
  Object.assign(window, { phone: Object.assign(phone, { pressBack, reportFrom }) });
  drawPhoneFrame(settings.os);
}
