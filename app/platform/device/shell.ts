import { isNativeShellRuntime } from '../../shell/platformChecks';

type Answer<Value> = (value: Value) => void;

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

/** A plug-in of the shell. Each call fails on a shell that lacks it. */
const plugin = <Methods extends object>(name: string) =>
  new Proxy({} as Methods, {
    get: (_, method: string) => async (options?: unknown) => {
      const call = shell.Capacitor?.Plugins?.[name]?.[method];
      if (!call) throw new Error(`The app's shell has no "${name}.${method}"`);
      return call(options);
    },
  });

interface MakersPage {
  location: string;
  token: string;
  userId: string;
}

export const AppRatePlugin = plugin<{ promptForRating(): Promise<void> }>('AppRatePlugin');
export const ApplePlugin = plugin<{ login(): Promise<{ response: unknown }> }>('ApplePlugin');
const UrbanAirshipPlugin = plugin<{ getChannel(): Promise<{ id: string }> }>('UrbanAirshipPlugin');
export const SharePlugin = plugin<{ share(shared: { title: string; content: string }): Promise<void> }>('SharePlugin');
export const NativeBridgePlugin = plugin<{
  showCheckout(page: MakersPage): Promise<void>;
  showOrderStatus(page: MakersPage & { orderId: number | string }): Promise<void>;
  logout(): Promise<void>;
}>('NativeBridgePlugin');
const CodePushPlugin = plugin<{ getCurrentPackage(): Promise<{ label: string } | null> }>('CodePush');

/** May answer twice, once for each runtime that knows an id, or never. */
export function getPushChannelId(answer: Answer<string>) {
  if (isNativeShellRuntime())
    UrbanAirshipPlugin.getChannel().then(
      ({ id }) => answer(id),
      () => {},
    );
  shell.UAirship?.getChannelID(answer);
}

/** The label of the installed code update, empty when there is none. */
export function getCodePushLabel(answer: Answer<string>) {
  if (isNativeShellRuntime())
    CodePushPlugin.getCurrentPackage().then(
      (update) => answer(update?.label ?? ''),
      () => {},
    );
}
