/*
 * Draws the parts of a phone that lie over the app: the system decorations, and dialogs that stand
 * for native UI. Drawing the frame also inserts the style sheet that the dialogs and the in-app
 * windows rely on, so they have their layout only after that. The elements go into the root
 * element, outside the app's body.
 */
import type { PhoneSettings } from './phone';

/**
 * The decorations have a higher `z-index` than windows and questions, so the status bar stays
 * visible over both, and they let taps through. White in difference mode inverts what is below,
 * which keeps the bar readable on light and dark pages. Hidden windows need their own rule because
 * `display: flex` would override the browser's.
 */
const STYLE = `
  :root { --safe-area-top: 59px; --safe-area-bottom: 34px; }
  :root.phone-android { --safe-area-top: 36px; --safe-area-bottom: 24px; }
  .phone-edge { position: fixed; inset: 0; z-index: 2147483647; pointer-events: none; mix-blend-mode: difference; color: #fff; font: 600 16px system-ui, sans-serif; }
  .phone-edge time { position: absolute; top: 18px; left: 44px; }
  .phone-edge i { position: absolute; top: 21px; right: 34px; width: 25px; height: 13px; border: 1.5px solid; border-radius: 4px; box-sizing: border-box; background: linear-gradient(90deg, #fff 70%, #0000 0) content-box; padding: 1.5px; }
  .phone-edge b { position: absolute; bottom: 8px; left: 50%; width: 140px; height: 5px; margin-left: -70px; border-radius: 3px; background: #fff; }
  .phone-notch { position: fixed; z-index: 2147483647; top: 11px; left: 50%; width: 124px; height: 36px; margin-left: -62px; border-radius: 18px; background: #000; pointer-events: none; }
  .phone-android .phone-edge time { top: 9px; left: 20px; font-size: 14px; }
  .phone-android .phone-edge i { top: 11px; right: 20px; }
  .phone-android .phone-notch { top: 9px; width: 18px; height: 18px; margin-left: -9px; }
  .phone-window, .phone-question { position: fixed; inset: 0; z-index: 2147483000; display: flex; flex-direction: column; padding: var(--safe-area-top) 0 var(--safe-area-bottom); background: #f2f2f4; color: #111; font: 17px system-ui, sans-serif; }
  .phone-window[hidden] { display: none; }
  .phone-window > button, .phone-question button { align-self: start; min-height: 44px; padding: 0 16px; border: 0; background: none; color: #0058b8; font: inherit; }
  .phone-window > iframe { flex: 1; border: 0; background: #fff; }
  .phone-question { justify-content: center; align-items: center; gap: 8px; background: #f2f2f4; }
  .phone-question button { align-self: center; }
  .phone-question input { padding: 12px; font: inherit; text-align: center; }
`;

/**
 * Sets properties, not attributes, hence names such as `className` and handlers given as
 * functions.
 */
const make = (name: string, fields: object = {}) => Object.assign(document.createElement(name), fields);

/** Draws status bar, notch and home indicator, and sets the safe areas. */
export function drawPhoneFrame(os: PhoneSettings['os']) {
  // Selects the Android overrides; the iOS look is the default and has no rules of its own.
  document.documentElement.classList.add(`phone-${os}`);
  const edge = make('div', { className: 'phone-edge', ariaHidden: 'true' });
  edge.append(make('time', { textContent: '9:41' }), make('i'), make('b'));
  document.documentElement.append(
    make('style', { textContent: STYLE }),
    edge,
    make('div', { className: 'phone-notch' }),
  );
}

/** Shows a native prompt over the app. */
export function showPrompt(
  title: string,
  buttons: string[],
  field?: string,
): Promise<{ button: string; text: string }> {
  const box = make('div', { className: 'phone-question', role: 'dialog', ariaLabel: title });
  // `field` is the prefilled text. If it is empty or absent, the input is left out of the box.
  const input = make('input', { value: field, ariaLabel: title }) as HTMLInputElement;
  box.append(make('strong', { textContent: title }), ...(field ? [input] : []));
  document.documentElement.append(box);
  return new Promise((resolve) => {
    // Only a button settles the promise, so `buttons` must not be empty. The box is removed first
    // and is gone when the caller continues.
    for (const button of buttons) {
      const onclick = () => {
        box.remove();
        resolve({ button, text: input.value });
      };
      box.append(make('button', { type: 'button', textContent: button, onclick }));
    }
  });
}
