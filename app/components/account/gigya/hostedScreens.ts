import { readApiError } from '../../../platform/http/apiFailure';
import type { Services } from '../../../shell/services';
import { type AccountInfo, logInWithHostedAccount, sendHostedLogin } from './hostedLogin';
import { type IdentityResponse, type IdentitySdk, loadSdk, type ScreenOptions, type Submission } from './identitySdk';
import { texts } from './texts';

interface Deferred {
  resolve: (value?: unknown) => void;
  reject: (reason: unknown) => void;
}

/** Milliseconds. Limits how long the service delays the start and the logout. */
const TIMEOUT = 5000;

const withTimeout = <Value>(request: Promise<Value>) =>
  Promise.race([
    request,
    new Promise<never>((_, reject) =>
      setTimeout(() => reject(new Error('The identity service did not respond in time')), TIMEOUT),
    ),
  ]);

const isOk = ({ status, statusReason }: IdentityResponse) => status === 'OK' || statusReason === 'OK';

function toAccountInfo({ UID, UIDSignature, signatureTimestamp }: IdentityResponse): AccountInfo | undefined {
  if (!UID || !UIDSignature || !signatureTimestamp) return undefined;
  return { uid: UID, uid_signature: UIDSignature, signature_timestamp: signatureTimestamp };
}

/** Opens the screens of the identity service and handles their results. */
export class HostedScreens {
  private loading: Promise<IdentitySdk> | undefined;

  constructor(private readonly services: Services) {}

  /** After a failure the next read loads the SDK again. */
  get sdkLoaded(): Promise<IdentitySdk> {
    this.loading ??= loadSdk(this.services).catch((failure) => {
      this.loading = undefined;
      throw failure;
    });
    return this.loading;
  }

  async gigyaInit(action: string, token?: string): Promise<unknown> {
    const screens: Record<string, () => Promise<unknown>> = {
      login: () => this.gigyaLogin(),
      register: () => this.gigyaRegister(),
      forgot: () => this.gigyaForgotPassword(),
      reset: () => this.gigyaResetPassword(token),
      change: () => this.gigyaChangePassword(),
      profile: () => this.gigyaProfile(),
      address: () => this.gigyaCheckoutAddress(),
    };
    return Object.hasOwn(screens, action) ? screens[action]?.() : undefined;
  }

  private gigyaLogin() {
    return this.show({ screenSet: this.screenSets.registrationLogin }, (reason, { reject }) => {
      const { auth, router } = this.services;
      const { current } = router.globals;
      if (reason !== 'canceled') return;
      if (auth.user?.status === 'trial' && (!current.name || current.data?.requireRegistered)) this.goHome();
      reject(reason);
    });
  }

  private async gigyaRegister() {
    const user = await this.show({
      screenSet: this.screenSets.registrationLogin,
      startScreen: 'gigya-register-screen',
    });
    this.services.rootScope.broadcast('registered');
    return user;
  }

  private gigyaResetPassword(passwordResetToken?: string) {
    const startScreen = 'gigya-reset-password-screen';
    return this.show({ screenSet: this.screenSets.registrationLogin, startScreen, passwordResetToken });
  }

  gigyaChangePassword() {
    return this.show({ screenSet: this.screenSets.profileUpdate, startScreen: 'gigya-change-password-screen' });
  }

  private async gigyaForgotPassword() {
    const startScreen = 'gigya-forgot-password-screen';
    (await this.loadSdkForScreen()).showScreenSet({ screenSet: this.screenSets.registrationLogin, startScreen });
  }

  private gigyaProfile() {
    const options = {
      screenSet: this.screenSets.profileUpdate,
      startScreen: 'gigya-update-profile-screen',
      containerID: 'kovra-gigya-profile-edit',
    };
    return this.show(options, () => {
      if (this.services.mobileService.isMobileApp()) this.goHome();
    });
  }

  gigyaCheckoutAddress() {
    return this.show({ screenSet: this.screenSets.profileUpdate, startScreen: 'update-delivery-address' });
  }

  async getAccountInfo(): Promise<AccountInfo> {
    const response = await (await this.sdkLoaded).getAccountInfo();
    const info = isOk(response) && toAccountInfo(response);
    if (!info) throw response.status;
    return info;
  }

  /** Runs in the background, so failures are not shown. */
  async syncLogin() {
    await this.authenticateGigyaUser(await withTimeout(this.getAccountInfo()));
  }

  private async authenticateGigyaUser(info: AccountInfo) {
    const { anonymousIdService, auth, config, modals } = this.services;
    await sendHostedLogin(this.services, info, 'login');
    const { context } = await auth.fetch();
    if (!context?.intent) await auth.setContext({ intent: config.defaultShoppingContext });
    await anonymousIdService.updateBackendId();
    modals.dismissAll();
  }

  async logoutWithTimeout() {
    await withTimeout(this.logout());
  }

  async logout() {
    const { uid } = await this.getAccountInfo();
    const response = await (await this.sdkLoaded).logout(uid);
    if (!isOk(response)) throw response;
  }

  private get screenSets() {
    return this.services.config.gigya.screenSets;
  }

  private goHome() {
    void this.services.router.stateService.go('main.home');
  }

  /** Shows the loading bar, and an error after a failure. */
  private async loadSdkForScreen() {
    const { errorModalService, rootScope } = this.services;
    try {
      return await rootScope.withLoadingBar(this.sdkLoaded);
    } catch (failure) {
      void errorModalService.showMessage(readApiError(failure).message);
      throw failure;
    }
  }

  /** Resolves once the shopper has completed the screen. */
  private async show(options: ScreenOptions, onHide?: (reason: string | undefined, deferred: Deferred) => void) {
    const sdk = await this.loadSdkForScreen();
    return new Promise<unknown>((resolve, reject) => {
      const deferred = { resolve, reject };
      sdk.showScreenSet({
        ...options,
        onAfterSubmit: (submission) => void this.onGigyaAfterSubmit(submission, deferred).catch(reject),
        onHide: onHide && (({ reason }) => onHide(reason, deferred)),
      });
    });
  }

  /** Handles a submitted form. The service shows its own validation errors. */
  private async onGigyaAfterSubmit({ screen, response }: Submission, { resolve, reject }: Deferred) {
    const { auth, config, errorModalService, mobileService, modals, rootScope } = this.services;
    const { close, passwordChanged, profileSaved, success } = texts;
    if (response.errorCode !== 0) return;
    switch (screen) {
      case 'update-delivery-address':
        resolve(await auth.updateProfile({}));
        await rootScope.reloadState();
        break;
      case 'gigya-forgot-password-screen':
        modals.dismissAll();
        // Rejects the pending login.
        reject('forgot');
        break;
      case 'gigya-reset-password-screen':
        modals.dismissAll();
        resolve();
        break;
      case 'gigya-change-password-screen':
        (await this.sdkLoaded).hideScreenSet(this.screenSets.profileUpdate);
        resolve();
        errorModalService.open(passwordChanged, undefined, close, success).catch(() => {});
        break;
      case 'gigya-update-profile-screen':
        resolve(await auth.updateProfile({}));
        await errorModalService.open(profileSaved, close, undefined, success).catch(() => {});
        if (mobileService.isMobileApp()) this.goHome();
        break;
      case 'gigya-login-screen':
      case 'gigya-register-screen': {
        const info = toAccountInfo(response);
        const isNew = screen === 'gigya-register-screen';
        if (info && (!isNew || config.gigya.enableRegistrationLogsIn))
          await logInWithHostedAccount(this.services, info, isNew ? 'registration' : 'login').then(resolve, reject);
      }
    }
  }
}
