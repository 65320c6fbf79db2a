import type { Services } from '../../shell/services';
import { getPushChannelId } from '../device/plugins';
import { deviceReady, shell } from '../device/shell';
import { userSessionApi } from '../session/userSessionApi';
import { UniversalLinksService } from './universalLinksService';

/** Opens the pages that push messages lead to, and tells the server where to send them. */
export function followPushMessages(services: Services) {
  const { auth, config, get, rootScope, router } = services;
  if (!config.urbanAirshipEnabled) return;

  const readLink = () =>
    shell.UAirship?.getDeepLink?.(true, (link) => {
      if (link) get(UniversalLinksService).didLaunchAppFromLink({ url: decode(link) });
    });
  // The message that has started the app waits for the first page.
  deviceReady().then(() => {
    if (router.globals.current.name) readLink();
    else rootScope.on('firstStateChangeSuccess', readLink);
  });
  document.addEventListener('urbanairship.deep_link', () => void (router.globals.current.name && readLink()));
  document.addEventListener('resume', () => shell.UAirship?.resetBadge?.());

  if (auth.user) registerDevice(services);
  rootScope.on('auth', (...[event]) => {
    if (event === 'userUpdated') registerDevice(services);
  });
}

function registerDevice(services: Services) {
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
  try {
    return decodeURIComponent(link);
  } catch {
    return link;
  }
}
