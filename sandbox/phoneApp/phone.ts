/*
 * Builds the plug-in globals that an app finds in a native shell, together with a `phone` object
 * that plays events from outside. Both work on the same state inside one closure. Events go
 * through a table of listeners that holds back an event until someone listens, whereas iOS links
 * of the newer shell and messages of the older one wait in variables until the app asks.
 * Configured delays and failures are applied in one wrapper around the plug-in calls.
 */
import type { InAppWindow, NativeHttp } from '../../app/platform/device/shell';

/** Simulated fault of a plug-in: not installed, fails, or responds late. */
type PluginFault = 'missing' | 'fails' | 'late';

export interface PhoneSettings {
  os: 'ios' | 'android';
  /** Version of the native shell; its plug-ins differ. "none": a web browser on the phone. */
  shell: 'newer' | 'older' | 'none';
  /** Faults by plug-in, as named in `createPhone`. */
  pluginFaults: Partial<Record<string, PluginFault>>;
  /** Link or push message that started the app. */
  link?: string;
}

export const defaultPhone: PhoneSettings = { os: 'ios', shell: 'newer', pluginFaults: {} };

interface PhoneEnvironment {
  openWindow(url: string, target: string, features?: string): InAppWindow;
  /** Simulates native UI, such as the camera. Resolves to the shopper's input. */
  showPrompt(title: string, buttons: string[], field?: string): Promise<{ button: string; text: string }>;
}

/**
 * The parameter is `never` so that functions with any parameter type fit; calls need a cast in
 * return.
 */
type Callback = (value: never) => void;
type Listener = (event: never) => void;

const ITEM_NOT_FOUND = 2;
const DELAY = 100;
const [STORAGE_PREFIX, VERSION_KEY] = ['phone/', 'phone-version'];

/**
 * Simulates phone and native shell. Returns the globals that the shell adds to the page, and controls for events from
 * outside.
 */
export function createPhone(settings: PhoneSettings, { showPrompt, openWindow }: PhoneEnvironment) {
  const { os, shell, pluginFaults } = settings;
  const isNewer = shell === 'newer';
  const listeners = new Map<string, Listener[]>();
  // Holds one value per event: a later event without listeners replaces the earlier one.
  const undeliveredEvents = new Map<string, unknown>();
  /** Recorded plug-in calls, for tests. */
  const pluginCalls: [plugin: string, ...values: unknown[]][] = [];
  // Plug-ins read `brightness` and `newVersion` from this object when they are called, so controls
  // must change it in place, not a copy.
  const phone = { settings, pluginCalls, brightness: 0.5, newVersion: '', openLink, openMessage, pause, resume };

  // A late plug-in still runs after the delay. A failing one rejects with a plain string and `run`
  // is not called. Missing plug-ins are handled by `isInstalled` instead.
  async function runPlugin<Value>(name: string, run: () => Value | Promise<Value>): Promise<Value> {
    if (pluginFaults[name] === 'late') await new Promise((resolve) => setTimeout(resolve, DELAY));
    if (pluginFaults[name] === 'fails') throw 'Illegal access';
    return run();
  }
  const isInstalled = (name: string) => pluginFaults[name] !== 'missing';
  /** Wraps a plug-in function whose last two arguments are the success and error callbacks. */
  const withCallbacks =
    (name: string, run: (...values: never[]) => unknown) =>
    (...values: unknown[]) => {
      // Removes the two callbacks and leaves the real arguments: `setItem('a', 1, done, failed)`
      // runs with `'a', 1`. Callers must pass both callbacks, or an argument would be taken for
      // one.
      const [success, failure] = values.splice(-2) as [Callback, Callback];
      // `run` is called inside the async wrapper, so whatever it throws reaches the error
      // callback.
      runPlugin(name, () => run(...(values as never[]))).then(success as () => void, failure as () => void);
    };

  /** The first listener also gets the last event fired before it was added. */
  async function addListener(event: string, listener: Listener) {
    // Makes a new array, so a listener added while `emit` is looping isn't called for that same
    // event.
    listeners.set(event, [...(listeners.get(event) ?? []), listener]);
    if (undeliveredEvents.has(event)) listener(undeliveredEvents.get(event) as never);
    undeliveredEvents.delete(event);
  }
  function emit(event: string, value: unknown) {
    const eventListeners = listeners.get(event);
    if (eventListeners) for (const listener of eventListeners) listener(value as never);
    else undeliveredEvents.set(event, value);
  }

  // Links

  let pendingLink: string | null = null;
  let pendingMessage: string | null = null;

  function openLink(url: string) {
    // There are three routes: the event with a host for shells that aren't newer, another event on
    // newer Android, and on newer iOS a stored link that the app collects with
    // `checkForPendingLink`.
    if (!isNewer) emit('urlDeepLinkCapture', { url, host: new URL(url).host });
    else if (os === 'android') emit('appUrlOpen', { url });
    else pendingLink = url;
    // Comes last, so the link is already in place when the app hears that it is active and asks
    // for it.
    resume();
  }
  function openMessage(url: string) {
    if (isNewer) return openLink(url);
    // Stored before the event, because listeners run synchronously and may call `getDeepLink` at
    // once.
    pendingMessage = encodeURIComponent(url);
    document.dispatchEvent(new Event('urbanairship.deep_link'));
  }
  async function checkForPendingLink() {
    // Clearing the link afterwards loses nothing: without a listener, `emit` keeps the event.
    if (pendingLink) emit('deeplinkReceived', { uri: pendingLink });
    pendingLink = null;
  }

  function pause() {
    document.dispatchEvent(new Event('pause'));
    if (isNewer) emit('appStateChange', { isActive: false });
  }
  function resume() {
    document.dispatchEvent(new Event('resume'));
    if (isNewer) emit('appStateChange', { isActive: true });
  }
  // Runs before the app has received the globals, so the link waits until the app listens or asks.
  // It must stay below the `let` declarations above, which can't be assigned earlier.
  if (settings.link) openLink(settings.link);

  // Plug-ins

  function install(version: string) {
    pluginCalls.push(['updates', version]);
    // `getCurrentPackage` reads this key, so the installed version survives a reload.
    localStorage.setItem(VERSION_KEY, version);
  }
  async function rate(...args: unknown[]) {
    pluginCalls.push(['rating', ...args]);
    await showPrompt('Would you mind rating Dunmore?', ['Rate It Now', 'Remind Me Later']);
  }
  async function scan() {
    const { button, text } = await showPrompt('What does the camera see?', ['Scan', 'Cancel'], '0000004000175');
    // Cancelling is a normal result with empty text; the error callback is left for plug-in
    // faults.
    return button === 'Scan' ? { text, cancelled: false } : { text: '', cancelled: true };
  }
  const sendRequest: NativeHttp['sendRequest'] = async (url, { data, headers, method }, success, failure) => {
    // `fetch` throws if a GET or HEAD request has a body. The comparison expects method names in
    // lower case.
    const body = method === 'get' || method === 'head' ? undefined : (data as BodyInit);
    try {
      const reply = await runPlugin('http', () => fetch(url, { method: method.toUpperCase(), headers, body }));
      const text = await reply.text();
      const result = { status: reply.status, headers: Object.fromEntries(reply.headers) };
      // A reply outside the 2xx range goes to `failure` with its text in `error`, so a 404 arrives
      // there with status 404.
      if (reply.ok) success({ ...result, data: text });
      else failure({ ...result, error: text });
    } catch (error) {
      // Without a reply, as after a network error or a simulated failure, the status is -1.
      failure({ status: -1, headers: {}, error: String(error) });
    }
  };

  const cordova = {
    getAppVersion: isInstalled('version') && {
      getVersionNumber: () => runPlugin('version', () => '7.1'),
      getVersionCode: () => runPlugin('version', () => '4021'),
      getAppName: () => runPlugin('version', () => 'Dunmore To Go'),
    },
    plugin: { http: isInstalled('http') && { sendRequest } },
    InAppBrowser: isInstalled('browser') && {
      open(...args: Parameters<typeof openWindow>) {
        pluginCalls.push(['browser', ...args]);
        // `open` must return a window synchronously, so it can't use `runPlugin` and checks for
        // the failure itself. The call is recorded even then.
        if (pluginFaults.browser === 'fails') throw new Error('No window can be opened');
        return openWindow(...args);
      },
    },
    plugins: {
      barcodeScanner: isInstalled('scanner') && {
        // Passes on just two arguments. `withCallbacks` takes the last two as callbacks, so a
        // further one, such as options, would displace them.
        scan: (success: Callback, failure: Callback) => withCallbacks('scanner', scan)(success, failure),
      },
      brightness: isInstalled('brightness') && {
        getBrightness: withCallbacks('brightness', () => phone.brightness),
        setBrightness: withCallbacks('brightness', (level: number) => {
          phone.brightness = level;
        }),
      },
    },
  };
  const NativeStorage = isInstalled('storage') && {
    getItem: withCallbacks('storage', (key: string) => {
      const text = localStorage.getItem(STORAGE_PREFIX + key);
      // Reaches the error callback, which tells an absent key from a stored null: that is kept as
      // the text "null".
      if (text === null) throw { code: ITEM_NOT_FOUND };
      return JSON.parse(text);
    }),
    setItem: withCallbacks('storage', (key: string, value: unknown) => {
      localStorage.setItem(STORAGE_PREFIX + key, JSON.stringify(value));
      return value;
    }),
    remove: withCallbacks('storage', (key: string) => localStorage.removeItem(STORAGE_PREFIX + key)),
    keys: withCallbacks('storage', () =>
      Object.keys(localStorage).flatMap((key) =>
        key.startsWith(STORAGE_PREFIX) ? key.slice(STORAGE_PREFIX.length) : [],
      ),
    ),
  };

  const newerPlugins = {
    App: { addListener: addListener },
    DeepLinkPlugin: isInstalled('links') && os === 'ios' && { addListener: addListener, checkForPendingLink },
    CodePush: isInstalled('updates') && {
      getCurrentPackage: async () => ({ label: localStorage.getItem(VERSION_KEY) ?? 'v1' }),
      // While `newVersion` is empty nothing is installed, and the promise resolves all the same.
      sync: () => runPlugin('updates', () => void (phone.newVersion && install(phone.newVersion))),
    },
    AppRatePlugin: isInstalled('rating') && { promptForRating: () => runPlugin('rating', rate) },
    UrbanAirshipPlugin: isInstalled('push') && { getChannel: () => runPlugin('push', () => ({ id: 'phone-1' })) },
    SharePlugin: { share: async (shared: unknown) => void pluginCalls.push(['share', shared]) },
  };
  // Drops plug-ins that are `false`. `isPluginAvailable` only looks for the name, so a leftover
  // entry would count as available.
  const Plugins = Object.fromEntries(Object.entries(newerPlugins).filter(([, plugin]) => plugin));
  const newer = {
    Capacitor: { isNativePlatform: () => true, isPluginAvailable: (name: string) => name in Plugins, Plugins },
  };

  const older = {
    universalLinks: isInstalled('links') && { subscribe: addListener },
    codePush: isInstalled('updates') && {
      checkForUpdate: withCallbacks('updates', () => {
        // Fixed at the time of the check, so `install` uses the version that was offered even if
        // `newVersion` changes meanwhile.
        const version = phone.newVersion;
        const update = {
          install(success: () => void) {
            install(version);
            success();
          },
        };
        return version ? { download: (success: (found: typeof update) => void) => success(update) } : null;
      }),
    },
    AppRate: isInstalled('rating') && {
      preferences: {},
      // The caller gets no promise, so a simulated failure is swallowed here instead of becoming
      // an unhandled rejection.
      promptForRating: (immediately: boolean) => void runPlugin('rating', () => rate(immediately)).catch(() => {}),
    },
    UAirship: isInstalled('push') && {
      getChannelID: (success: (id: string) => void) => void runPlugin('push', () => 'phone-1').then(success, () => {}),
      getDeepLink(_: boolean, success: (link: string | null) => void) {
        // Hands the message over once; the next call gives null.
        const link = pendingMessage;
        pendingMessage = null;
        success(link);
      },
      resetBadge: () => void pluginCalls.push(['badge']),
    },
  };
  // The shell "none" gets the older set here too; it is the caller that withholds the globals.
  const globals: Record<string, unknown> = { cordova, NativeStorage, ...(isNewer ? newer : older) };
  return { phone, globals };
}

export type Phone = ReturnType<typeof createPhone>['phone'];
