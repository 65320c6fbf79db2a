/*
 * Exposes the profile and subscription pages as components that can stand alone. Each one checks
 * for a registered user before rendering its page, and the profile also waits until its data has
 * been fetched.
 */
import { observer } from 'mobx-react-lite';
import { useFetched } from '../../shared/hooks/useFetched';
import { withFallback } from '../../shared/util/withFallback';
import { useServices } from '../../shell/services';
import { SubscriptionsPage } from './person/SubscriptionPage';
import { ProfilePage } from './profile/ProfilePage';

// Widgets for external markup, whose attributes are strings. Guests see nothing.

export const ReactProfilePage = observer(function ReactProfilePage() {
  return useServices().auth.isRegisteredUser() ? <FetchedProfile /> : null;
});

/**
 * Separate from the exported widget, so that the fetch hook runs only for registered users.
 */
const FetchedProfile = observer(function FetchedProfile() {
  const { auth, userService } = useServices();
  // The value is a mere flag, since ProfilePage takes no props; it turns true once both requests
  // are done.
  const { value: isKnown } = useFetched('profile', async () => {
    // The loyalty cards are optional.
    await Promise.all([auth.getProfile(), withFallback(userService.getLoyaltyCards(), [])]);
    return true;
  });
  return isKnown ? <ProfilePage /> : null;
});

export const ReactSubscriptionPage = observer(function ReactSubscriptionPage(attributes: Record<string, string>) {
  // Without the attribute the page gets an empty code.
  const { initialSubscriptionCode = '' } = attributes;
  return useServices().auth.isRegisteredUser() ? <SubscriptionsPage code={initialSubscriptionCode} /> : null;
});
