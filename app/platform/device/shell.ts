export type Callback<Value> = (value: Value) => void;

/** Globals that the phone app's native shell defines. In a browser all are `undefined`. */
interface ShellGlobals {
  Capacitor?: {
    isPluginAvailable(name: string): boolean;
    Plugins?: Record<string, Record<string, (...options: unknown[]) => Promise<unknown>> | undefined>;
  };
  cordova?: {
    getAppVersion?: Partial<Record<'getVersionNumber' | 'getVersionCode' | 'getAppName', () => Promise<string>>>;
    plugin?: { http?: NativeHttp };
    InAppBrowser?: { open(url: string, target: string, features?: string): InAppWindow | null | undefined };
    plugins?: {
      barcodeScanner?: {
        scan(
          success: Callback<{ text: string; cancelled?: boolean | number }>,
          failure: Callback<unknown>,
          options: { resultDisplayDuration: number },
        ): void;
      };
      /** From 0 to 1. */
      brightness?: {
        getBrightness(success: Callback<number>, failure: Callback<unknown>): void;
        setBrightness(level: number, success: Callback<unknown>, failure: Callback<unknown>): void;
      };
    };
  };
  /** Push service of the older shell. */
  UAirship?: {
    getChannelID(callback: Callback<string>): void;
    getDeepLink?(clear: boolean, callback: Callback<string | null | undefined>): void;
    resetBadge?(): void;
  };
  /** Universal links, code updates and rating prompt of the older shell. */
  universalLinks?: { subscribe(event: string, listener: Callback<{ url: string; host?: string }>): void };
  codePush?: { checkForUpdate(success: Callback<RemoteUpdate | null>, failure: Callback<unknown>): void };
  AppRate?: { preferences: object; promptForRating(immediately: boolean): void };
  NativeStorage?: Partial<NativeStoragePlugin>;
  plugins?: {
    /** Attributes app installs and launches to advertisements. */
    appsFlyer?: {
      initSdk(options: object, success: Callback<string>, failure: Callback<unknown>): void;
      registerOnAppOpenAttribution(success: Callback<string>, failure: Callback<unknown>): void;
    } & Partial<Record<'trackEvent' | 'logEvent', (name: string, values: object) => void>>;
  };
  facebookConnectPlugin?: {
    logEvent?(name: string, parameters: object, value: unknown): void;
    logPurchase?(amount: unknown, currency?: string): void;
  };
}

/** An in-app browser window on top of the app. */
export interface InAppWindow {
  addEventListener(
    event: 'loadstart' | 'loadstop' | 'loaderror' | 'exit',
    listener: Callback<{ url?: string } | undefined>,
  ): void;
  executeScript?(script: { code: string }, callback?: Callback<unknown[] | undefined>): void;
  show?(): void;
  close(): void;
}

interface RemoteUpdate {
  download(success: Callback<LocalUpdate>, failure: Callback<unknown>): void;
}
interface LocalUpdate {
  install(success: Callback<unknown>, failure: Callback<unknown>, options: { installMode: number }): void;
}

export interface NativeHttp {
  sendRequest(
    url: string,
    options: { method: string; headers: Record<string, string>; serializer: 'utf8' | 'multipart'; data?: unknown },
    success: Callback<NativeReply>,
    failure: Callback<NativeReply>,
  ): void;
}

/** After a failure the body is in `error`; without a response `status` is negative. */
export interface NativeReply {
  status: number;
  headers: Record<string, string>;
  data?: string;
  error?: string;
}

type StorageOperation = (...args: never[]) => void;
export type NativeStoragePlugin = Record<'getItem' | 'setItem' | 'remove', StorageOperation>;

export const shell = globalThis as ShellGlobals;

/** In milliseconds. */
export const READY_TIMEOUT = 2500;

/**
 * Resolves on `deviceready` or after `limit` milliseconds. Late listeners work: the shell repeats the event for them.
 */
export const deviceReady = (limit?: number) =>
  new Promise<void>((resolve) => {
    document.addEventListener('deviceready', () => resolve(), { once: true });
    if (limit) setTimeout(resolve, limit);
  });
