import type { Services } from '../../shell/services';
import { AppPlugin, DeepLinkPlugin } from '../device/plugins';
import { UniversalLinksService } from './universalLinksService';

/** Opens deep links of the newer shell. */
export function handleDeepLinks({ config, get, mobileService }: Services) {
  const { attributionLinkDomain: domain } = config;
  const open = (link = '') => {
    if (link && !(domain && link.includes(domain))) get(UniversalLinksService).open(link);
  };
  // Not every shell has both plug-ins.
  const ignore = () => {};
  const checkForPendingLink = () => DeepLinkPlugin.checkForPendingLink().catch(ignore);
  AppPlugin.addListener('appUrlOpen', ({ url }) => open(url)).catch(ignore);
  AppPlugin.addListener('appStateChange', ({ isActive }) => void (isActive && checkForPendingLink())).catch(ignore);
  if (!mobileService.isIOS()) return;
  // The link that launched the app arrived before the listener was added.
  DeepLinkPlugin.addListener('deeplinkReceived', ({ uri }) => open(uri)).then(checkForPendingLink, ignore);
}
