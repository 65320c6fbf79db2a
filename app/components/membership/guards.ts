import type { ReactStateDeclaration } from '@uirouter/react';
import { isRejected } from '../../platform/http/apiFailure';
import type { Services } from '../../shell/services';
import { Membership } from './express/membership';

type Redirect = NonNullable<ReactStateDeclaration['redirectTo']>;

/** Shows the 404 page, but keeps the URL. */
const notFound = ({ router }: Services) => router.stateService.target('main.404', {}, { location: false });

interface RedirectRule {
  /** True if the page requires a linked Trellisco account. */
  requiresLinkedAccount?: boolean;
  /** Redirect target for members, and for shoppers without a membership. */
  memberPage?: string;
  nonMemberPage?: string;
}

/** Creates a redirect that depends on the membership. Fetches its current state each time. */
export const redirectByMembership =
  (services: Services, { requiresLinkedAccount, memberPage, nonMemberPage }: RedirectRule): Redirect =>
  async (transition) => {
    const { auth, errorInspector, get } = services;
    const needsLogin = auth.user?.status === 'trial' && transition.to().data?.requireRegistered;
    if (!auth.user?.tl_linked) return requiresLinkedAccount && !needsLogin ? notFound(services) : undefined;
    try {
      const { subscription } = await get(Membership).getCurrentSubscription(true);
      const page = subscription?.id ? memberPage : nonMemberPage;
      // The transition of a page reload has `location: false`, so the redirect has to update the URL itself.
      if (!page || transition.options().location) return page;
      return services.router.stateService.target(page, {}, { location: 'replace' });
    } catch (failure) {
      if (isRejected(failure)) return notFound(services);
      errorInspector.showError(failure);
      throw failure;
    }
  };
