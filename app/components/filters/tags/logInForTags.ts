import type { RedirectTarget } from '../../../platform/session/redirectService';
import { replaceUrl } from '../../../shell/urls';
import type { Services } from '../../../shell/services';
import { LOGIN_CONTEXTS } from '../../account/login/loginContexts';
import { getActiveIds, removeTags, type TagRequest } from './tagsService';

/** Has a guest sign in for the chosen tags that need it, or takes these away. */
export async function logInForTags(services: Services, request: TagRequest, required: string[]) {
  const { mobileService, registrationService } = services;
  const { activeTags, failure, success } = request;
  const logIn = (returnTarget?: RedirectTarget) =>
    registrationService.open('login', { loginContext: LOGIN_CONTEXTS.TAG_LOGIN, returnTarget });
  if (mobileService.isMobileApp() && registrationService.hasOptionalAuthService()) {
    // The outside sign-in page lies over the list, which shows without these tags meanwhile.
    removeTags(activeTags, required);
    const listShows = failure?.();
    if (listShows instanceof Promise) await listShows.then(() => logIn());
    return;
  }
  const isExternalLogin = registrationService.hasOptionalAuthService();
  try {
    await logIn(isExternalLogin ? prepareReturn(services, getActiveIds(activeTags), required) : undefined);
  } catch {
    removeTags(activeTags, required);
    failure?.();
    return;
  }
  success?.(true);
}

/** Who signs in elsewhere comes back to the list with all chosen tags; who turns back there, to the one without. */
function prepareReturn({ router }: Services, chosen: string[], required: string[]): RedirectTarget {
  const { $current, params } = router.globals;
  const tags = chosen.filter((id) => !required.includes(id));
  const wanted = { state: $current.name, params: { ...params, tags: chosen, page: null } };
  replaceUrl(router, $current.url?.format({ ...params, tags }) ?? router.urlService.url());
  return wanted;
}
