import { ApplePlugin } from '../../../platform/device/plugins';
import { shell } from '../../../platform/device/shell';
import { isMobileApp } from '../../../shell/platformChecks';

/** Login function of the Cordova plug-ins. */
type LegacyLogin = (params: unknown, success: (result: object) => void, failure: (reason: unknown) => void) => void;

interface FacebookResult {
  accessToken?: { token?: string };
}

const globals = globalThis as {
  facebookConnectPlugin?: { login: LegacyLogin };
  plugins?: { googleplus?: { login: LegacyLogin } };
  cordova?: { plugins?: { SignInWithApple?: { signin: LegacyLogin } } };
};

interface NativeLogin {
  /**
   * Name of the Capacitor plug-in. Its `login` resolves to the data for the server, or to `undefined` after a failure.
   */
  plugin?: string;
  login?: (params: unknown) => Promise<object | undefined>;
  legacyLogin: () => LegacyLogin | undefined;
  /** Returns the error message for the shopper from the failure of a Cordova plug-in. */
  getFailureReason: (failure: never) => unknown;
}

const PROVIDERS: Partial<Record<string, NativeLogin>> = {
  facebook: {
    plugin: 'FacebookLogin',
    login: loginToFacebook,
    legacyLogin: () => globals.facebookConnectPlugin?.login,
    getFailureReason: (failure: { errorMessage?: string }) => failure.errorMessage,
  },
  google: { legacyLogin: () => globals.plugins?.googleplus?.login, getFailureReason: (failure) => failure },
  apple: {
    plugin: 'ApplePlugin',
    login: async () => (await ApplePlugin.login()).response as object,
    legacyLogin: () => globals.cordova?.plugins?.SignInWithApple?.signin,
    getFailureReason: (failure: { localizedDescription?: string }) => failure.localizedDescription,
  },
};

const hasPlugin = ({ plugin }: NativeLogin) => Boolean(plugin && shell.Capacitor?.isPluginAvailable(plugin));

/** True if the phone app has a plug-in for this provider. */
export function hasNativeLogin(provider: string) {
  const native = PROVIDERS[provider];
  return Boolean(isMobileApp() && native && (hasPlugin(native) || native.legacyLogin()));
}

/**
 * Logs in through the provider's plug-in and passes the result to `finish`, which sends it to the server and shows its
 * own errors. Only with a Cordova plug-in the promise waits for `finish`.
 */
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
