export type Answer<Value> = (value: Value) => void;

/** What the phone app's shell puts on the page. Nothing of it is there in a browser. */
interface ShellGlobals {
  Capacitor?: {
    isPluginAvailable(name: string): boolean;
    Plugins?: Record<string, Record<string, (...options: unknown[]) => Promise<unknown>> | undefined>;
  };
  cordova?: {
    getAppVersion?: Partial<Record<'getVersionNumber' | 'getVersionCode' | 'getAppName', () => Promise<string>>>;
    plugin?: { http?: NativeHttp };
    InAppBrowser?: { open(address: string, target: string, features?: string): InAppWindow | null | undefined };
    plugins?: {
      barcodeScanner?: {
        scan(
          success: Answer<{ text: string; cancelled?: boolean | number }>,
          failure: Answer<unknown>,
          options: { resultDisplayDuration: number },
        ): void;
      };
      /** From 0 to 1. */
      brightness?: {
        getBrightness(success: Answer<number>, failure: Answer<unknown>): void;
        setBrightness(level: number, success: Answer<unknown>, failure: Answer<unknown>): void;
      };
    };
  };
  /** The push service of the older runtime. */
  UAirship?: {
    getChannelID(answer: Answer<string>): void;
    getDeepLink?(clear: boolean, answer: Answer<string | null | undefined>): void;
    resetBadge?(): void;
  };
  /** Links that open the app, code updates, and ratings of the older runtime. */
  universalLinks?: { subscribe(event: string, listener: Answer<{ url: string; host?: string }>): void };
  codePush?: { checkForUpdate(success: Answer<RemoteUpdate | null>, failure: Answer<unknown>): void };
  AppRate?: { preferences: object; promptForRating(immediately: boolean): void };
  NativeStorage?: Partial<NativeStoragePlugin>;
  plugins?: {
    /** Tells which advertisement has led to the app. */
    appsFlyer?: {
      initSdk(options: object, success: Answer<string>, failure: Answer<unknown>): void;
      registerOnAppOpenAttribution(success: Answer<string>, failure: Answer<unknown>): void;
    } & Partial<Record<'trackEvent' | 'logEvent', (name: string, values: object) => void>>;
  };
  /** App events of the social network. */
  facebookConnectPlugin?: {
    logEvent?(name: string, parameters: object, value: unknown): void;
    logPurchase?(amount: unknown, currency?: string): void;
  };
}

/** A browser window that lies over the app. */
export interface InAppWindow {
  addEventListener(
    event: 'loadstart' | 'loadstop' | 'loaderror' | 'exit',
    listener: Answer<{ url?: string } | undefined>,
  ): void;
  executeScript?(script: { code: string }, answer?: Answer<unknown[] | undefined>): void;
  show?(): void;
  close(): void;
}

interface RemoteUpdate {
  download(success: Answer<LocalUpdate>, failure: Answer<unknown>): void;
}
interface LocalUpdate {
  install(success: Answer<unknown>, failure: Answer<unknown>, options: { installMode: number }): void;
}

export interface NativeHttp {
  sendRequest(
    url: string,
    options: { method: string; headers: Record<string, string>; serializer: 'utf8' | 'multipart'; data?: unknown },
    success: Answer<NativeReply>,
    failure: Answer<NativeReply>,
  ): void;
}

/** A failed one has its body under "error", and a status below 0 when no reply arrived. */
export interface NativeReply {
  status: number;
  headers: Record<string, string>;
  data?: string;
  error?: string;
}

type StorageOperation = (...args: never[]) => void;
export type NativeStoragePlugin = Record<'getItem' | 'setItem' | 'remove' | 'keys', StorageOperation>;

export const shell = globalThis as ShellGlobals;

/** Milliseconds that the shop waits for its shell at most. */
export const READY_LIMIT = 2500;

/** Settles once the shell is ready, or when the time is up. A shell that has long been ready says so again. */
export const deviceReady = (limit?: number) =>
  new Promise<void>((resolve) => {
    document.addEventListener('deviceready', () => resolve(), { once: true });
    if (limit) setTimeout(resolve, limit);
  });
