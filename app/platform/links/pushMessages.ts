/*
 * When push messaging is enabled, two flows are connected here. Links pending in the shell go to
 * the universal link handler, but not before a first page exists. The device's channel id goes to
 * the session API, for a user already present and again after `userUpdated`.
 */
import type { Services } from '../../shell/services';
import { getPushChannelId } from '../device/plugins';
import { deviceReady, shell } from '../device/shell';
import { userSessionApi } from '../session/userSessionApi';
import { UniversalLinksService } from './universalLinksService';

/** Opens the links of push messages and registers the device for them. */
export function handlePushMessages(services: Services) {
  const { auth, config, get, rootScope, router } = services;
  if (!config.urbanAirshipEnabled) return;

  const openPendingLink = () =>
    shell.UAirship?.getDeepLink?.(true, (link) => {
      if (link) get(UniversalLinksService).handleLink({ url: decode(link) });
    });
  // A message that launched the app is opened after the first page.
  deviceReady().then(() => {
    if (router.globals.current.name) openPendingLink();
    else rootScope.on('firstStateChangeSuccess', openPendingLink);
  });
  // Before the first page this does nothing, because the listener above picks up the pending link.
  document.addEventListener('urbanairship.deep_link', () => void (router.globals.current.name && openPendingLink()));
  document.addEventListener('resume', () => shell.UAirship?.resetBadge?.());

  if (auth.user) registerDevice(services);
  rootScope.on('auth', (...[event]) => {
    if (event === 'userUpdated') registerDevice(services);
  });
}

function registerDevice(services: Services) {
  // However often the callback fires, one id is sent per registration, and an empty id does not
  // use up the turn.
  let isSent = false;
  getPushChannelId((channel_id) => {
    if (isSent || !channel_id) return;
    isSent = true;
    const device_type = services.mobileService.getMobileOs() ?? 'unknown';
    userSessionApi(services)
      .addDevice({ channel_id, device_type })
      .catch(() => {});
  });
}

function decode(link: string) {
  // A stray percent sign, as in `50%`, makes decoding throw; the link is then used as received.
  try {
    return decodeURIComponent(link);
  } catch {
    return link;
  }
}
