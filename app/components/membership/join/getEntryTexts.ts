/*
 * Chooses title, subtitle, button and link texts from the settings by account state and membership
 * status, then fills their placeholders. The returned `status` is the one the texts were chosen
 * for, so callers can show matching controls.
 */
import type { Services } from '../../../shell/services';
import { Membership } from '../express/membership';
import { formatDollars } from '../express/plans';
import type { MembershipStatus } from '../express/rules';
import { texts } from './texts';
import type { EntryStep } from './tlExpressModalService';

/**
 * Returns the texts for the shopper's status. A shopper without a linked Trellisco account counts as unauthenticated,
 * except in the card step, which can be opened directly after an order.
 */
export function getEntryTexts(services: Services, step: EntryStep) {
  const { auth, express, get, lang, mobileService } = services;
  const { ad, name, plans, trialDays: days } = get(Membership).settings;
  const { tl_imported, tl_linked } = auth.user ?? {};
  const membershipStatus = express.getMembershipStatus();
  const status: MembershipStatus | 'UNAUTHENTICATED' =
    tl_linked || step === 'FORM' ? membershipStatus : 'UNAUTHENTICATED';
  const { price, recurrenceType } = plans.yearly;
  // Uses the membership status, not `status`, so that a guest also sees a price: 99 with `year`
  // gives `$99/year`.
  const planPeriod = membershipStatus.endsWith('_ELIGIBLE')
    ? `${formatDollars(services, price)}/${recurrenceType}`
    : '';

  const [title, subtitle, button] =
    status === 'UNAUTHENTICATED'
      ? [ad.unauthenticatedTitle, ad.unauthenticatedSubTitle, ad.unauthenticatedButtonLabel]
      : status === 'TRIAL_ELIGIBLE'
        ? [ad.trialTitle, ad.trialSubTitle, ad.trialButtonLabel]
        : [ad.title, ad.membershipSubTitle, ad.membershipButtonLabel];

  // Offered just for linked accounts that were not imported. `undefined` keeps the button hidden.
  const link = ad.tlLinkButtonEnabled && tl_linked && !tl_imported ? ad.tlLinkButtonLabel : undefined;
  // The single quotes keep `${link}` as a placeholder, which `lang.template` fills below. Mobile
  // omits the heading, as the description there appears under the button with the same label.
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
