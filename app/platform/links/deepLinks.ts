import type { Services } from '../../shell/services';
import { AppPlugin, DeepLinkPlugin } from '../device/plugins';
import { UniversalLinksService } from './universalLinksService';

/** Opens the pages of links that the newer shell reports. */
export function followDeepLinks({ config, get, mobileService }: Services) {
  const { attributionLinkDomain: domain } = config;
  const follow = (link = '') => {
    if (link && !(domain && link.includes(domain))) get(UniversalLinksService).open(link);
  };
  // A shell without one of the plug-ins has only the others' links.
  const ignore = () => {};
  const askForPending = () => DeepLinkPlugin.checkForPendingLink().catch(ignore);
  AppPlugin.addListener('appUrlOpen', ({ url }) => follow(url)).catch(ignore);
  AppPlugin.addListener('appStateChange', ({ isActive }) => void (isActive && askForPending())).catch(ignore);
  if (!mobileService.isIOS()) return;
  // The link that has started the app came before this.
  DeepLinkPlugin.addListener('deeplinkReceived', ({ uri }) => follow(uri)).then(askForPending, ignore);
}
