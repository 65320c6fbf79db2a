import { isNativeShellRuntime } from '../../shell/platformChecks';
import { type Answer, shell } from './shell';

/** A plug-in of the shell. Each call fails on a shell that lacks it. */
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
export const CodePushPlugin = plugin<{
  getCurrentPackage(): Promise<{ label: string } | null>;
  /** Looks for an update, downloads and installs it. */
  sync(options: { installMode?: number }): Promise<unknown>;
}>('CodePush');
/** Tells of the app as a whole. */
export const AppPlugin = plugin<{
  addListener(event: 'appUrlOpen', listener: Answer<{ url?: string }>): Promise<unknown>;
  addListener(event: 'appStateChange', listener: Answer<{ isActive: boolean }>): Promise<unknown>;
}>('App');
export const DeepLinkPlugin = plugin<{
  addListener(event: 'deeplinkReceived', listener: Answer<{ uri?: string }>): Promise<unknown>;
  /** Has a link delivered that came while nobody listened. */
  checkForPendingLink(): Promise<unknown>;
}>('DeepLinkPlugin');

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
