import type { ReactStateDeclaration } from '@uirouter/react';
import { isRejected } from '../../platform/http/apiFailure';
import type { Services } from '../../shell/services';
import { Membership } from './express/membership';

type Redirect = NonNullable<ReactStateDeclaration['redirectTo']>;

/** A page that isn't this shopper's. The address stays. */
const notFound = ({ router }: Services) => router.stateService.target('main.404', {}, { location: false });

interface RedirectRule {
  /** Who has no account with the maker can't be there. */
  requiresLinkedAccount?: boolean;
  /** Where those go who have a membership, or who have none. */
  memberPage?: string;
  nonMemberPage?: string;
}

/** Leads each shopper to the page of the membership that is his: the server is asked anew each time. */
export const redirectByMembership =
  (services: Services, { requiresLinkedAccount, memberPage, nonMemberPage }: RedirectRule): Redirect =>
  async (transition) => {
    const { auth, errorInspector, get } = services;
    const needsLogin = auth.user?.status === 'trial' && transition.to().data?.requireRegistered;
    if (!auth.user?.tl_linked) return requiresLinkedAccount && !needsLogin ? notFound(services) : undefined;
    try {
      const { subscription } = await get(Membership).getCurrentSubscription(true);
      const page = subscription?.id ? memberPage : nonMemberPage;
      // A page that is drawn anew leaves the address alone, which then isn't that of the other page.
      if (!page || transition.options().location) return page;
      return services.router.stateService.target(page, {}, { location: 'replace' });
    } catch (failure) {
      if (isRejected(failure)) return notFound(services);
      errorInspector.showError(failure);
      throw failure;
    }
  };
