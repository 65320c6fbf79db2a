import { ApplePlugin } from '../../../platform/device/plugins';
import { shell } from '../../../platform/device/shell';
import { isMobileApp } from '../../../shell/platformChecks';

/** How the plug-ins of the older runtime sign in. */
type LegacyLogin = (params: unknown, success: (result: object) => void, failure: (reason: unknown) => void) => void;

interface FacebookResult {
  accessToken?: { token?: string };
}

const page = globalThis as {
  facebookConnectPlugin?: { login: LegacyLogin };
  plugins?: { googleplus?: { login: LegacyLogin } };
  cordova?: { plugins?: { SignInWithApple?: { signin: LegacyLogin } } };
};

interface NativeLogin {
  /** Name of the plug-in of the newer runtime, and what it gives the server: nothing when the sign-in failed. */
  plugin?: string;
  login?: (params: unknown) => Promise<object | undefined>;
  legacyLogin: () => LegacyLogin | undefined;
  /** What the older plug-in says of a failure, for the shopper. */
  getFailureReason: (failure: never) => unknown;
}

const PROVIDERS: Partial<Record<string, NativeLogin>> = {
  facebook: {
    plugin: 'FacebookLogin',
    login: loginToFacebook,
    legacyLogin: () => page.facebookConnectPlugin?.login,
    getFailureReason: (failure: { errorMessage?: string }) => failure.errorMessage,
  },
  google: { legacyLogin: () => page.plugins?.googleplus?.login, getFailureReason: (failure) => failure },
  apple: {
    plugin: 'ApplePlugin',
    login: async () => (await ApplePlugin.login()).response as object,
    legacyLogin: () => page.cordova?.plugins?.SignInWithApple?.signin,
    getFailureReason: (failure: { localizedDescription?: string }) => failure.localizedDescription,
  },
};

const hasPlugin = ({ plugin }: NativeLogin) => Boolean(plugin && shell.Capacitor?.isPluginAvailable(plugin));

/** Whether the phone app can sign in at that provider by itself. */
export function hasNativeLogin(provider: string) {
  const native = PROVIDERS[provider];
  return Boolean(isMobileApp() && native && (hasPlugin(native) || native.legacyLogin()));
}

/** `finish` tells the server. With the newer plug-ins nobody waits for that: it tells the shopper of a failure itself. */
export async function logInNatively(provider: string, params: unknown, finish: (result: object) => Promise<void>) {
  const native = PROVIDERS[provider];
  if (native?.login && hasPlugin(native)) {
    const result = await native.login(params);
    if (result) finish(result).catch(() => {});
    return;
  }
  const result = await new Promise<object>((resolve, reject) => {
    native?.legacyLogin()?.(params, resolve, (failure) => reject(native.getFailureReason(failure as never)));
  });
  await finish(result);
}

async function loginToFacebook(permissions: unknown) {
  const login = shell.Capacitor?.Plugins?.FacebookLogin?.login;
  const result = (await login?.({ permissions }).catch(() => undefined)) as FacebookResult | undefined;
  const accessToken = result?.accessToken?.token;
  return accessToken ? { ...result, authResponse: { accessToken } } : undefined;
}
