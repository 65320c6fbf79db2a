/*
 * Builds the membership page of the account. It derives the details from the services, takes the
 * actions from `useMembershipAccount`, and passes both to one of two layouts, chosen by
 * `showNewProfilePage`. Without a subscription it renders nothing and goes to the `main.tlExpress`
 * state instead.
 */
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { useServices } from '../../../shell/services';
import { Membership } from '../express/membership';
import { MembershipTheme } from '../layout/MembershipTheme';
import './MembershipPage.css';
import { getMembershipDetails, type MembershipDetails } from './membershipDetails';
import { NewerMembershipPage } from './NewerMembershipPage';
import { OlderMembershipPage } from './OlderMembershipPage';
import { TlExpressProfile } from './TlExpressProfile';
import { type MembershipAccount, useMembershipAccount } from './useMembershipAccount';

export interface MembershipPageProps {
  details: MembershipDetails;
  account: MembershipAccount;
}

/** Account page of the membership. */
export const MembershipPage = observer(function MembershipPage() {
  const services = useServices();
  const { auth, express, get, mobileService, router } = services;
  const details = getMembershipDetails(services);
  const account = useMembershipAccount();
  const { showNewProfilePage } = get(Membership).settings.profilePage;
  const hasEnded = !details.subscription;
  // The membership may have ended on another device. Error messages stay open during the redirect.
  useEffect(() => {
    // `replace` overwrites the history entry; otherwise the Back button would lead here again and
    // straight into the next redirect.
    const options = { location: 'replace', custom: { keepDialogs: true } } as const;
    if (hasEnded) void router.stateService.go('main.tlExpress', {}, options);
  }, [hasEnded, router]);
  // The effect runs only after rendering, so nothing is drawn until the redirect takes over. This
  // return has to stay below the hooks, which React needs in the same order in each render.
  if (hasEnded) return null;
  const Layout = showNewProfilePage ? NewerMembershipPage : OlderMembershipPage;
  return (
    <MembershipTheme>
      <div className="account-membership">
        {mobileService.isMobile && express.isPlacementConfigEnabled('profile') && (
          <TlExpressProfile username={auth.user?.first_name ?? ''} />
        )}
        <Layout details={details} account={account} />
      </div>
    </MembershipTheme>
  );
});
