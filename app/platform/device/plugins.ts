import { isNativeShellRuntime } from '../../shell/platformChecks';
import { type Callback, shell } from './shell';

/** Proxy for a native plug-in. Calls reject if the shell doesn't have the plug-in or the method. */
const plugin = <Methods extends object>(name: string) =>
  new Proxy({} as Methods, {
    get:
      (_, method: string) =>
      async (...options: unknown[]) => {
        const call = shell.Capacitor?.Plugins?.[name]?.[method];
        if (!call) throw new Error(`The app's shell has no "${name}.${method}"`);
        return call(...options);
      },
  });

interface HostedPage {
  location: string;
  token: string;
  userId: string;
}

export const AppRatePlugin = plugin<{ promptForRating(): Promise<void> }>('AppRatePlugin');
export const ApplePlugin = plugin<{ login(): Promise<{ response: unknown }> }>('ApplePlugin');
const UrbanAirshipPlugin = plugin<{ getChannel(): Promise<{ id: string }> }>('UrbanAirshipPlugin');
export const SharePlugin = plugin<{ share(shared: { title: string; content: string }): Promise<void> }>('SharePlugin');
export const NativeBridgePlugin = plugin<{
  showCheckout(page: HostedPage): Promise<void>;
  showOrderStatus(page: HostedPage & { orderId: number | string }): Promise<void>;
  logout(): Promise<void>;
}>('NativeBridgePlugin');
export const CodePushPlugin = plugin<{
  getCurrentPackage(): Promise<{ label: string } | null>;
  /** Checks for an update, downloads and installs it. */
  sync(options: { installMode?: number }): Promise<unknown>;
}>('CodePush');
export const AppPlugin = plugin<{
  addListener(event: 'appUrlOpen', listener: Callback<{ url?: string }>): Promise<unknown>;
  addListener(event: 'appStateChange', listener: Callback<{ isActive: boolean }>): Promise<unknown>;
}>('App');
export const DeepLinkPlugin = plugin<{
  addListener(event: 'deeplinkReceived', listener: Callback<{ uri?: string }>): Promise<unknown>;
  /** Triggers `deeplinkReceived` for a link that arrived before the listener was added. */
  checkForPendingLink(): Promise<unknown>;
}>('DeepLinkPlugin');

/** Calls back once per push plug-in that has an id: never, once or twice. */
export function getPushChannelId(callback: Callback<string>) {
  if (isNativeShellRuntime())
    UrbanAirshipPlugin.getChannel().then(
      ({ id }) => callback(id),
      () => {},
    );
  shell.UAirship?.getChannelID(callback);
}

/** Calls back with the label of the installed code update, or '' if there is none. */
export function getCodePushLabel(callback: Callback<string>) {
  if (isNativeShellRuntime())
    CodePushPlugin.getCurrentPackage().then(
      (update) => callback(update?.label ?? ''),
      () => {},
    );
}
