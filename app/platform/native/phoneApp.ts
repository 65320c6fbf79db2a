import { isNativeShellRuntime } from '../../shell/platformChecks';
import type { Services } from '../../shell/services';
import { followDeepLinks } from '../links/deepLinks';
import { followPushMessages } from '../links/pushMessages';
import { UniversalLinksService } from '../links/universalLinksService';
import { checkForUpdates, syncCodePush } from './codeUpdates';
import { InAppBrowserService } from './inAppBrowserService';
import { RatingPrompt } from './ratingPrompt';

export { updatePage } from './osUpdate';
export { scan, scanProduct } from './scanProduct';
export { InAppBrowserService, RatingPrompt };

const starters: ((services: Services) => unknown)[] = [
  ({ get }) => get(InAppBrowserService).listen(),
  (all) => (isNativeShellRuntime() ? followDeepLinks(all) : all.get(UniversalLinksService).initialize()),
  followPushMessages,
  ({ config }) => (isNativeShellRuntime() ? syncCodePush(config) : checkForUpdates()),
  ({ get }) => get(RatingPrompt).start(),
];

/** A plug-in that fails takes nothing else with it. */
export function startPhoneApp(services: Services) {
  const run = async (start: (typeof starters)[number]) => start(services);
  for (const start of starters) run(start).catch(console.error);
}
