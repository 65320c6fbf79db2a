import type { User } from '../../shared/records/user';
import type { Services } from '../../shell/services';
import { isRejected, readApiError } from '../http/apiFailure';
import { texts } from './texts';
import type { UserSessionRequest } from './userSessionApi';

/** Gives what a new guest starts with: the store or context that the address asks for. */
export type OverridePayload = () => Promise<object | undefined>;

/** Resumes the shopper's session, or starts one for a new guest. Gives no user when that failed. */
export async function startSession(services: Services, overrides?: OverridePayload): Promise<User | undefined> {
  try {
    await createSession(services);
    const user = await loadUser(services, overrides);
    services.auth.sendLoggedInMessage(user);
    return user;
  } catch (failure) {
    if (!readApiError(failure).status && (await services.offline.waitForReconnect()))
      return startSession(services, overrides);
    reportFailedStart(services, failure);
    return undefined;
  }
}

async function createSession(services: Services): Promise<void> {
  const { authModule, sessionToken } = services;
  try {
    await authModule.createUserSession(describeDevice(services));
  } catch (failure) {
    const isStale = readApiError(failure).status === 401 && (await sessionToken.getToken());
    if (!isStale) {
      console.error('Error creating user session:', failure);
      throw failure;
    }
    await sessionToken.removeToken();
    await createSession(services);
  }
}

async function loadUser({ authModule }: Services, overrides?: OverridePayload): Promise<User> {
  try {
    return await authModule.getUser();
  } catch (failure) {
    // Without a "no" from the server the shopper may still be signed in: a new guest would take his place.
    if (!isRejected(failure)) throw failure;
    const payload = await overrides?.().catch(() => {
      console.error('Error creating user with overrides provided in URL:', failure);
      throw failure;
    });
    return authModule.createTrialUser(payload).catch((reason) => {
      console.error('Error creating new trial user:', reason);
      throw reason;
    });
  }
}

export function describeDevice({ config, mobileService }: Services): UserSessionRequest {
  return {
    binary: mobileService.isMobile ? 'mobile-ecom' : 'web-ecom',
    binary_version: config.version,
    is_retina: false,
    os_version: navigator.platform,
    pixel_density: window.devicePixelRatio.toPrecision(2),
    push_token: '',
    screen_height: window.screen.height,
    screen_width: window.screen.width,
  };
}

function reportFailedStart(services: Services, failure: unknown) {
  const { errorModalService, errorReporting, maintenance, offline, rootScope } = services;
  errorReporting.captureMessage(`Unable to create user session: ${readApiError(failure).message || failure}`);
  if (maintenance.active || offline.isOfflineTriggered) return;
  const { invalidSession, invalidSessionMessage, reload } = texts;
  errorModalService.open(invalidSessionMessage, reload, undefined, invalidSession).then(
    () => rootScope.reloadPage(),
    // The window was closed, or its code could not be fetched either.
    () => {
      rootScope.isStranded = true;
    },
  );
}

/** Somebody views the shop as a given customer: the address brings the session's token. */
export function continuePrivateSession({ sessionToken }: Services) {
  const token = new URLSearchParams(window.location.search).get('session-token');
  if (token) void sessionToken.startPrivateSession(token);
}
