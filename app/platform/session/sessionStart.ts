import type { User } from '../../shared/records/user';
import { wait } from '../../shared/util/wait';
import type { Services } from '../../shell/services';
import { isConnectionLost, isRejected, readApiError } from '../http/apiFailure';
import { texts } from './texts';
import { type UserSessionRequest, userSessionApi } from './userSessionApi';

/** In milliseconds. Before a retry if the server was busy or has failed. */
const BUSY_DELAY = 300;

/**
 * Resumes the session, or creates one for a new guest. After a failure it shows an error and resolves to `undefined`.
 */
export async function startSession(services: Services): Promise<User | undefined> {
  try {
    await retryTwice(services, () => createSession(services));
    const user = await retryTwice(services, () => loadUser(services));
    services.auth.sendLoggedInMessage(user);
    return user;
  } catch (failure) {
    if (!readApiError(failure).status && (await services.offline.waitForReconnect())) return startSession(services);
    showStartError(services, failure);
    return undefined;
  }
}

/** Retries after a lost connection, a server error or a 429. */
async function retryTwice<Reply>(services: Services, request: () => Promise<Reply>): Promise<Reply> {
  for (let retries = 2; ; retries--)
    try {
      return await request();
    } catch (failure) {
      const hasResponse = readApiError(failure).status > 0;
      const isTemporary = hasResponse ? !isRejected(failure) : isConnectionLost(failure);
      if (!retries || !isTemporary || services.maintenance.active) throw failure;
      if (hasResponse) await wait(BUSY_DELAY);
    }
}

async function createSession(services: Services): Promise<void> {
  const { auth, sessionToken } = services;
  try {
    const { id } = await userSessionApi(services).create(describeDevice(services));
    auth.sessionId = id;
  } catch (failure) {
    const hasStaleToken = readApiError(failure).status === 401 && (await sessionToken.getToken());
    if (!hasStaleToken) {
      console.error('Error creating user session:', failure);
      throw failure;
    }
    await sessionToken.removeToken();
    await createSession(services);
  }
}

async function loadUser({ auth, userApi }: Services): Promise<User> {
  try {
    // `retryTwice` repeats it instead.
    return await auth.fetch({ isRepeatable: false });
  } catch (failure) {
    // After any other failure the shopper may still be logged in, and a new guest would replace the account.
    if (!isRejected(failure)) throw failure;
    const guest = await userApi.user.create({}).catch((reason) => {
      console.error('Error creating new trial user:', reason);
      throw reason;
    });
    auth.replaceUser(guest);
    return guest;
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

function showStartError(services: Services, failure: unknown) {
  const { errorModalService, errorReporting, maintenance, offline, rootScope } = services;
  errorReporting.captureMessage(`Unable to create user session: ${readApiError(failure).message || failure}`);
  if (maintenance.active || offline.isOfflineTriggered) return;
  const { invalidSession, invalidSessionMessage, reload } = texts;
  errorModalService.open(invalidSessionMessage, reload, undefined, invalidSession).then(
    () => rootScope.reloadPage(),
    // The dialog was dismissed, or its chunk could not be loaded.
    () => {
      rootScope.hasNoSession = true;
    },
  );
}

/** Starts private mode if the page's URL contains a session token. */
export function continuePrivateSession({ sessionToken }: Services) {
  const token = new URLSearchParams(window.location.search).get('session-token');
  if (token) void sessionToken.startPrivateSession(token);
}
