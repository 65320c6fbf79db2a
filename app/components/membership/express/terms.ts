/*
 * Builds the legal texts of the membership as markup from templates in the settings. The link is
 * made first and then inserted into the trial or membership terms.
 */
import type { Services } from '../../../shell/services';
import { Membership } from './membership';

/** Returns a link to the terms as markup. */
export function createTermsLink({ get, lang }: Services, text: 'label' | 'altLabel') {
  const { termsAndConditions: terms } = get(Membership).settings;
  // The single quotes matter: `${url}` and `${text}` are placeholders for `lang.template`, not
  // JavaScript interpolation.
  return lang.template('<a class="tl-express__t-c" href="${url}" target="_blank">${text}</a>', {
    url: terms.url,
    text: terms[text],
  });
}

/** Returns the terms for joining as markup. */
export function getTermsAndConditions(services: Services) {
  const { express, get, lang } = services;
  const { minimumOrderAmount, name, plans, termsAndConditions: terms, trialDays } = get(Membership).settings;
  const isTrial = express.getMembershipStatus().startsWith('TRIAL');
  // The link is already markup, so it goes through `lang.safe`, unlike the plain values.
  return lang.template(isTrial ? terms.trialText : terms.membershipText, {
    express: name,
    trialDays,
    minOrderAmount: minimumOrderAmount,
    termsAndConditions: lang.safe(createTermsLink(services, 'label')),
    yearlyPrice: plans.yearly.price,
  });
}
