import { deviceReady } from '../../../platform/device/shell';
import type { Services } from '../../../shell/services';

export interface IdentityResponse {
  status?: string;
  statusReason?: string;
  errorCode?: number;
  UID?: string;
  UIDSignature?: string;
  signatureTimestamp?: string;
}

/** A submitted form. */
export interface Submission {
  screen: string;
  response: IdentityResponse;
}

export interface ScreenOptions {
  screenSet: string;
  /** Default: the first screen of the set. */
  startScreen?: string;
  containerID?: string;
  passwordResetToken?: string;
  onAfterSubmit?: (submission: Submission) => void;
  onHide?: (event: { reason?: string }) => void;
}

/** Common interface of the web SDK and the phone app's plug-in. */
export interface IdentitySdk {
  showScreenSet(options: ScreenOptions): void;
  hideScreenSet(screenSet: string): void;
  getAccountInfo(): Promise<IdentityResponse>;
  logout(UID: string): Promise<IdentityResponse>;
}

type Callback<Value> = (value: Value) => void;

/** Globals of the script and the plug-in. */
interface IdentityGlobals {
  gigya?: {
    accounts: {
      showScreenSet: Callback<ScreenOptions>;
      hideScreenSet: Callback<{ screenSet: string }>;
      getAccountInfo: Callback<{ callback: Callback<IdentityResponse> }>;
      logout: Callback<{ UID: string; callback: Callback<IdentityResponse> }>;
    };
  };
  plugins?: {
    gigya?: {
      init(key: string, host: string): void;
      showPlugin(
        name: string,
        params: ScreenOptions,
        handlers: { onAfterSubmit: Callback<{ screen: string; response: string }>; onDismiss: Callback<object> },
      ): void;
      sendRequest(name: string, params: object, success: Callback<IdentityResponse>, failure: Callback<unknown>): void;
    };
  };
}

const page = globalThis as IdentityGlobals;

export async function loadSdk(services: Services): Promise<IdentitySdk> {
  const { config, mobileService, utilService } = services;
  const { APIKey, dataCenter, src } = config.gigya;
  if (mobileService.isMobileApp()) {
    if (!page.plugins?.gigya) await deviceReady();
    page.plugins?.gigya?.init(APIKey, dataCenter);
    return nativeSdk();
  }
  await utilService.loadScript(src + APIKey);
  return webSdk();
}

function webSdk(): IdentitySdk {
  const accounts = page.gigya?.accounts;
  if (!accounts) throw new Error('Script failed to load');
  return {
    showScreenSet: (options) => accounts.showScreenSet(options),
    hideScreenSet: (screenSet) => accounts.hideScreenSet({ screenSet }),
    getAccountInfo: () => new Promise((callback) => accounts.getAccountInfo({ callback })),
    logout: (UID) => new Promise((callback) => accounts.logout({ UID, callback })),
  };
}

function nativeSdk(): IdentitySdk {
  const plugin = page.plugins?.gigya;
  if (!plugin) throw new Error('The phone app has no plug-in for the identity service');
  const sendRequest = (name: string, params: object) =>
    new Promise<IdentityResponse>((resolve, reject) => plugin.sendRequest(name, params, resolve, reject));
  return {
    showScreenSet: ({ onAfterSubmit, onHide, ...params }) =>
      plugin.showPlugin('accounts.screenSet', params, {
        onAfterSubmit: ({ screen, response }) => onAfterSubmit?.({ screen, response: JSON.parse(response) }),
        onDismiss: (event) => onHide?.(event),
      }),
    // The plug-in closes its screens itself.
    hideScreenSet: () => {},
    getAccountInfo: () => sendRequest('accounts.getAccountInfo', {}),
    logout: (UID) => sendRequest('accounts.logout', { UID }),
  };
}
