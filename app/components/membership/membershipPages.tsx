/*
 * Declares the router states for joining, cancelling and viewing the membership. Before a state is
 * entered, `redirectByMembership` decides whether the shopper belongs there: members are sent from
 * the offer to the account page, and non-members from the other two pages to the offer. The offer
 * and cancellation pages set the window title themselves, while the account page hands its title
 * and breadcrumbs over as data.
 */
import type { ReactStateDeclaration } from '@uirouter/react';
import { pageView } from '../../shell/page';
import type { Services } from '../../shell/services';
import { accountPage } from '../account/frame/accountPage';
import { MembershipPage } from './account/MembershipPage';
import { TlExpressCancellation } from './cancellation/TlExpressCancellation';
import { texts as cancellationTexts } from './cancellation/texts';
import { redirectByMembership } from './guards';
import { TlExpressEntry } from './join/TlExpressEntry';
import { texts as joinTexts } from './join/texts';
import './membershipPages.css';
import { texts } from './texts';

/** Pages of the membership. Each redirects according to the shopper's membership. */
export default function membershipPages(services: Services): ReactStateDeclaration[] {
  const { config, express, titleService } = services;
  const { name } = config.tlExpress;
  // Builds the enter and exit hooks to be spread into a state. `enter` runs after the title is
  // set; the offer page uses it to acknowledge the popover, and the cancellation page leaves it
  // out.
  const titled = (title: string, enter = () => {}) => ({
    onEnter() {
      titleService.setTitle(title);
      enter();
    },
    // `void` drops the result, because the router would act on a value returned from a hook.
    onExit: () => void titleService.resetTitle(),
  });
  return [
    {
      name: 'main.tlExpress',
      redirectTo: redirectByMembership(services, { memberPage: 'main.account.tlExpress' }),
      ...titled(joinTexts.tlExpress.subscriptionPageTitle, () => express.acknowledgePlacement('popover')),
      ...pageView(() => (
        <div className="membership-page">
          <TlExpressEntry skipRefetch />
        </div>
      )),
    },
    {
      name: 'main.tlExpressCancel',
      redirectTo: redirectByMembership(services, { requiresLinkedAccount: true, nonMemberPage: 'main.tlExpress' }),
      ...titled(cancellationTexts.tlExpress.cancelPageTitle),
      ...pageView(() => (
        <div className="membership-page">
          <TlExpressCancellation />
        </div>
      )),
    },
    {
      name: 'main.account.tlExpress',
      redirectTo: redirectByMembership(services, { requiresLinkedAccount: true, nonMemberPage: 'main.tlExpress' }),
      data: { title: name, breadcrumbs: [{ label: texts.accountDetails }, { label: name }] },
      ...accountPage(MembershipPage),
    },
  ];
}
