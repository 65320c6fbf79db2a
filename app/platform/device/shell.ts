export type Answer<Value> = (value: Value) => void;

/** What the phone app's shell puts on the page. Nothing of it is there in a browser. */
interface ShellGlobals {
  Capacitor?: {
    isPluginAvailable(name: string): boolean;
    Plugins?: Record<string, Record<string, (options?: unknown) => Promise<unknown>> | undefined>;
  };
  cordova?: {
    getAppVersion?: Partial<Record<'getVersionNumber' | 'getVersionCode' | 'getAppName', () => Promise<string>>>;
    plugin?: { http?: NativeHttp };
  };
  /** The push service of the older runtime. */
  UAirship?: { getChannelID(answer: Answer<string>): void };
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

/** Settles once the shell is ready, or when the time is up. A shell that has long been ready says so again. */
export const deviceReady = (limit?: number) =>
  new Promise<void>((resolve) => {
    document.addEventListener('deviceready', () => resolve(), { once: true });
    if (limit) setTimeout(resolve, limit);
  });
