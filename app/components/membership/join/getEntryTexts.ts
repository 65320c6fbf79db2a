import type { Services } from '../../../shell/services';
import { Membership } from '../express/membership';
import { formatDollars } from '../express/plans';
import type { MembershipStatus } from '../express/rules';
import { texts } from './texts';
import type { EntryStep } from './tlExpressModalService';

/**
 * What the way into the membership says to this shopper. Who has no account with the maker signs in first, unless he has
 * come to the card by an offer of his own.
 */
export function getEntryTexts(services: Services, step: EntryStep) {
  const { auth, express, get, lang, mobileService } = services;
  const { ad, name, plans, trialDays: days } = get(Membership).settings;
  const { tl_imported, tl_linked } = auth.user ?? {};
  const membershipStatus = express.getMembershipStatus();
  const status: MembershipStatus | 'UNAUTHENTICATED' =
    tl_linked || step === 'FORM' ? membershipStatus : 'UNAUTHENTICATED';
  const { price, recurrenceType } = plans.yearly;
  const planPeriod = membershipStatus.endsWith('_ELIGIBLE') ? `${formatDollars(services, price)}/${recurrenceType}` : '';

  const [title, subtitle, button] =
    status === 'UNAUTHENTICATED'
      ? [ad.unauthenticatedTitle, ad.unauthenticatedSubTitle, ad.unauthenticatedButtonLabel]
      : status === 'TRIAL_ELIGIBLE'
        ? [ad.trialTitle, ad.trialSubTitle, ad.trialButtonLabel]
        : [ad.title, ad.membershipSubTitle, ad.membershipButtonLabel];

  const link = ad.tlLinkButtonEnabled && tl_linked && !tl_imported ? ad.tlLinkButtonLabel : undefined;
  const heading = mobileService.isMobile ? '' : '<strong>${link}</strong><br>';
  return {
    status,
    title: lang.templateAsString(title, { planPeriod }),
    subtitle: lang.templateAsString(subtitle, { name }),
    button: lang.templateAsString(button, { name, days }),
    link,
    linkDescription: lang.template(`${heading}${ad.tlLinkButtonDescription}`, { link, retailer: texts.clientName }),
  };
}
