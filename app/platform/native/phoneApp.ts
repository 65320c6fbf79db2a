/*
 * Entry point of the phone app's chunk: it starts the listeners and plug-in tasks, and exports
 * what the rest of the app reaches through `loadPhoneApp`. The tasks start in list order, but none
 * waits for an earlier one to finish.
 */
import { isNativeShellRuntime } from '../../shell/platformChecks';
import type { Services } from '../../shell/services';
import { handleDeepLinks } from '../links/deepLinks';
import { handlePushMessages } from '../links/pushMessages';
import { UniversalLinksService } from '../links/universalLinksService';
import { checkForUpdates, syncCodePush } from './codeUpdates';
import { InAppBrowserService } from './inAppBrowserService';
import { RatingPrompt } from './ratingPrompt';

export { osUpdatePage } from './osUpdate';
export { scanProduct } from './scanProduct';
export { InAppBrowserService, RatingPrompt };

/**
 * `get` is taken off `services` and called on its own, so it must work without `this`.
 */
const startTasks: ((services: Services) => unknown)[] = [
  ({ get }) => get(InAppBrowserService).listen(),
  (all) => (isNativeShellRuntime() ? handleDeepLinks(all) : all.get(UniversalLinksService).start()),
  handlePushMessages,
  ({ config }) => (isNativeShellRuntime() ? syncCodePush(config) : checkForUpdates()),
  ({ get }) => get(RatingPrompt).start(),
];

/** Runs each task separately, so that a failing plug-in doesn't stop the others. */
export function startPhoneApp(services: Services) {
  // Being `async`, this turns a synchronous throw into a rejection too, so the `catch` below
  // covers both kinds of failure.
  const run = async (start: (typeof startTasks)[number]) => start(services);
  for (const start of startTasks) run(start).catch(console.error);
}
