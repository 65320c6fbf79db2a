import type { RedirectTarget } from '../../../platform/session/redirectService';
import type { Services } from '../../../shell/services';
import { replaceUrl } from '../../../shell/urls';
import { LOGIN_CONTEXTS } from '../../account/login/loginContexts';
import type { TagRequest } from './tagsService';

/** Asks a guest to log in for tags that require it. */
export async function logInForTags(services: Services, request: TagRequest, required: string[]) {
  const { mobileService, registrationService } = services;
  const { activeTags, failure, success } = request;
  const allowedTags = activeTags.filter((id) => !required.includes(id));
  const logIn = (returnTarget?: RedirectTarget) =>
    registrationService.open('login', { loginContext: LOGIN_CONTEXTS.TAG_LOGIN, returnTarget });
  if (mobileService.isMobileApp() && registrationService.hasOptionalAuthService()) {
    // The external login page covers the list. Below it, the list is shown without these tags.
    const listReload = failure?.(allowedTags);
    if (listReload instanceof Promise) await listReload.then(() => logIn());
    return;
  }
  const isExternalLogin = registrationService.hasOptionalAuthService();
  try {
    await logIn(isExternalLogin ? prepareReturn(services, activeTags, allowedTags) : undefined);
  } catch {
    failure?.(allowedTags);
    return;
  }
  success?.(true);
}

/**
 * Returns the redirect target after an external login: the list with all selected tags. Removes the restricted tags
 * from the current URL, which is shown after "Back".
 */
function prepareReturn({ router }: Services, activeTags: readonly string[], allowedTags: string[]): RedirectTarget {
  const { $current, params } = router.globals;
  const wanted = { state: $current.name, params: { ...params, tags: activeTags, page: null } };
  replaceUrl(router, $current.url?.format({ ...params, tags: allowedTags }) ?? router.urlService.url());
  return wanted;
}
