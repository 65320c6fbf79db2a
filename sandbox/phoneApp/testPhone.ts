/*
 * Runs the app against a fake phone inside a Vitest test. `simulatePhone` creates the phone,
 * starts the app with the phone's globals and returns the phone together with the in-app windows,
 * in the order in which the app opens them. The test then drives a window with `emit`, `close` or
 * its own `runScript`, and the listeners of the app run synchronously.
 */
import { onTestFinished } from 'vitest';
import type { InAppWindow } from '../../app/platform/device/shell';
import { createPhone, defaultPhone, type PhoneSettings } from './phone';
import { startApp } from './startApp';

type PageEvent = Parameters<InAppWindow['addEventListener']>[0];

/** URL of the web shop. */
export const WEB_SHOP = 'https://shop.example';

/** In-app window whose page events are fired by the test. */
class TestWindow implements InAppWindow {
  private readonly listeners: [string, (event: { url?: string }) => void][] = [];
  isOpen = true;
  /** Result of `executeScript`. */
  runScript: (code: string) => unknown = () => undefined;

  constructor(
    readonly url: string,
    readonly target: string,
    readonly features = '',
  ) {}

  addEventListener(event: PageEvent, listener: (event: { url?: string }) => void) {
    this.listeners.push([event, listener]);
  }
  executeScript({ code }: { code: string }, done?: (results: unknown[]) => void) {
    done?.([this.runScript(code)]);
  }
  emit(event: PageEvent, url?: string) {
    for (const [registeredEvent, listener] of this.listeners) if (registeredEvent === event) listener({ url });
  }
  close() {
    if (!this.isOpen) return;
    // Cleared before `exit` is fired, so that a listener that calls `close` again returns early
    // and `exit` is not fired twice.
    this.isOpen = false;
    this.emit('exit');
  }
}

/** Simulates the phone app in unit tests. `camera` is the scanned barcode; an empty string cancels the scan. */
export function simulatePhone(settings: Partial<PhoneSettings> = {}, camera = '0000004000175') {
  // The test gets this same array, so windows that the app opens later show up in it.
  const windows: TestWindow[] = [];
  const { phone, globals } = createPhone(
    { ...defaultPhone, ...settings },
    {
      showPrompt: async () => ({ button: camera ? 'Scan' : 'Cancel', text: camera }),
      openWindow(...args) {
        const window = new TestWindow(...args);
        windows.push(window);
        return window;
      },
    },
  );
  const { stop } = startApp(globals);
  window._env_ = { webUrl: WEB_SHOP, mobileApiPath: `${window.location.origin}/api/v2` };
  // Attaches to the running test, so `simulatePhone` has to be called inside one. The cleanup also
  // runs if the test fails.
  onTestFinished(() => {
    stop();
    window._env_ = undefined;
  });
  return { phone, windows };
}
