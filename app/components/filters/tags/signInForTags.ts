import { showAddress } from '../../../shell/addresses';
import type { Services } from '../../../shell/services';
import { LOGIN_CONTEXTS } from '../../account/signIn/loginContexts';
import { idsOf, removeTags, type TagRequest } from './tagsService';

/** Has a guest sign in for the chosen tags that need it, or takes these away. */
export async function signInForTags(services: Services, request: TagRequest, required: string[]) {
  const { mobileService, registrationService, rootScope } = services;
  const { activeTags, failure, success } = request;
  const signIn = () => registrationService.open('login', { loginContext: LOGIN_CONTEXTS.TAG_LOGIN });
  if (mobileService.isMobileApp() && registrationService.hasOptionalAuthService()) {
    // The outside sign-in page lies over the list, which shows without these tags meanwhile.
    removeTags(activeTags, required);
    const listShows = failure?.();
    if (listShows instanceof Promise) await listShows.then(signIn);
    return;
  }
  if (registrationService.hasOptionalAuthService()) leaveList(services, idsOf(activeTags), required);
  try {
    await signIn();
  } catch {
    rootScope.isAppLoading = false;
    removeTags(activeTags, required);
    failure?.();
    return;
  }
  success?.(true);
}

/** Who signs in elsewhere comes back to the list with all chosen tags; who turns back there, to the one without. */
function leaveList({ redirectService, router }: Services, chosen: string[], required: string[]) {
  const { $current, params } = router.globals;
  const tags = chosen.filter((id) => !required.includes(id));
  redirectService.wanted = { state: $current.name, params: { ...params, tags: chosen, page: null } };
  showAddress(router, $current.url?.format({ ...params, tags }) ?? router.urlService.url());
}
