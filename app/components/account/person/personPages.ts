/*
 * Declares the account routes for profile, addresses, credits, substitutions and subscription.
 * Each joins a state name and title with what `accountPage` makes of a component and its
 * resolvers, whose keys are the props or data the page waits for. The configuration picks between
 * two components for the profile and for the subscription.
 */
import type { ReactStateDeclaration } from '@uirouter/react';
import { withFallback } from '../../../shared/util/withFallback';
import type { Services } from '../../../shell/services';
import { AddressBookPage } from '../addresses/AddressBookPage';
import { accountPage } from '../frame/accountPage';
import { GigyaProfile } from '../gigya/GigyaProfile';
import { ProfilePage } from '../profile/ProfilePage';
import { ItemComments } from '../substitutions/itemComments';
import { SubstitutionsPage } from '../substitutions/SubstitutionsPage';
import { CreditsPage } from './CreditsPage';
import { SubscriptionPage, SubscriptionsPage } from './SubscriptionPage';
import { texts } from './texts';

/** States for personal data and settings. */
export default function personPages(services: Services): ReactStateDeclaration[] {
  const { auth, configConstants, eComLightService, get, userApi, userService } = services;
  // These settings are read once, when the states are built, so a later change doesn't swap a
  // page's component. The light mode below is instead checked on each transition.
  const { gigya, profile, subscriptions } = configConstants;
  return [
    {
      name: 'main.account.profile',
      data: { title: texts.profile },
      ...accountPage(gigya.enableProfileEdit ? GigyaProfile : ProfilePage, {
        // The loyalty cards next to it are requested only if the profile shows them and none are
        // loaded yet; that resolver returns nothing itself.
        profile: () => auth.getProfile(),
        async cards() {
          // The loyalty cards are optional.
          if (profile.showLoyaltyReadOnly && !userService.loyaltyCards.length)
            await withFallback(userService.fetchLoyaltyCards(), []);
        },
      }),
    },
    {
      name: 'main.account.addressBook',
      data: { title: texts.addressBookTitle, section: 'addressBook' },
      ...accountPage(AddressBookPage),
    },
    {
      name: 'main.account.credits',
      data: { title: texts.availableCredits },
      ...accountPage(CreditsPage, { credits: async () => (await userApi.credits.getAll())?.items }),
    },
    {
      name: 'main.account.substitutions',
      data: { title: texts.substitutionPreferences },
      // Returning `undefined` lets the transition go on to the page.
      redirectTo: () => (eComLightService.inEComLightMode ? { state: 'main.home' } : undefined),
      ...accountPage(SubstitutionsPage, {
        // Wrapped with a fallback so that the page can open without the comments.
        comments: () => withFallback(get(ItemComments).getCategorizedItemComments(), undefined),
      }),
    },
    {
      name: 'main.account.subscription',
      data: { title: texts.subscription },
      ...(subscriptions.enabled && subscriptions.isProfilePageEnabled
        ? accountPage(SubscriptionsPage, { code: (transition) => transition.params().subscription_code ?? '' })
        : accountPage(SubscriptionPage)),
    },
  ];
}
