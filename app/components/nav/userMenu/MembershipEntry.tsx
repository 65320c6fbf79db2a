/*
 * Renders a link whose target and subtitle follow the membership status of the `express` service.
 * Names, pages and subtitles come from the `Membership` settings, while the icon comes from the
 * config.
 */
import { observer } from 'mobx-react-lite';
import { getImageUrl, platformImage } from '../../../shared/images/assets';
import { SafeLink } from '../../../shared/markup/SafeLink';
import { createPlatformUrl } from '../../../shell/platformChecks';
import { useServices } from '../../../shell/services';
import { Membership } from '../../membership/express/membership';
import { MembershipTheme } from '../../membership/layout/MembershipTheme';

/**
 * Maps each status to the key of its subtitle in `placements.userDropdown`. `COUPON` is listed
 * with `undefined`, so the lookup covers it and the entry shows just the name.
 */
const TITLES = {
  TRIAL_ELIGIBLE: 'trialEligibleTitle',
  TRIAL: 'trialEnrolledTitle',
  MEMBERSHIP_ELIGIBLE: 'membershipEligibleTitle',
  MEMBERSHIP: 'enrolledTitle',
  COUPON: undefined,
} as const;

/** Link to the membership page, with the membership status. */
export const MembershipEntry = observer(function MembershipEntry() {
  const { config, express, get } = useServices();
  const { mainPage, name, placements, profilePage } = get(Membership).settings;
  const status = express.getMembershipStatus();
  // `TRIAL_ELIGIBLE` and `MEMBERSHIP_ELIGIBLE` lead to the main page, where the others, such as
  // `TRIAL`, go to the profile page. A new status is sorted by its ending too.
  const page = status.endsWith('ELIGIBLE') ? mainPage : profilePage;
  const title = TITLES[status];
  // Without a configured icon, a platform image takes its place.
  const { icon } = config.tlExpress.placements.userDropdown;
  return (
    <MembershipTheme>
      <SafeLink
        id="express-user-dropdown-placement"
        className="kit-list-row"
        href={createPlatformUrl(config, `/${page.urlName}`)}
      >
        <img
          src={icon ? getImageUrl(icon) : platformImage('tl-express/trellisco-logo-30px.png')}
          alt=""
          width="20"
          height="20"
        />
        <span>
          {name}
          {title && <small>{placements.userDropdown[title]}</small>}
        </span>
      </SafeLink>
    </MembershipTheme>
  );
});
