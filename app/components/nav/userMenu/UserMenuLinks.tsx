/*
 * Turns the configured profile links into a list: ordinary links first, then the membership entry,
 * then the logout button. An entry has to pass the `unless` switch, have an `href` and point to a
 * page that `hasPage` accepts. Links and logout share `getItemProps`, so they look the same and
 * report clicks the same way. Logging out isn't done here but announced through
 * `kovraCommService`.
 */
import { observer } from 'mobx-react-lite';
import type { MouseEvent } from 'react';
import { EventType } from '../../../platform/comm/eventType';
import { FontIcon } from '../../../shared/kit/Icon';
import { List } from '../../../shared/kit/List';
import { useSlotStyles } from '../../../shared/kit/useSlotStyles';
import { SafeLink } from '../../../shared/markup/SafeLink';
import type { ProfileMenuLink } from '../../../shell/config/builtin/navigation';
import { lazyComponent } from '../../../shell/lazyLoading';
import { hasPage } from '../../../shell/page';
import { createPlatformUrl } from '../../../shell/platformChecks';
import { useServices } from '../../../shell/services';
import './UserMenuLinks.css';

const MembershipEntry = lazyComponent(() => import('./MembershipEntry').then((code) => code.MembershipEntry));

interface UserMenuLinksProps {
  showIcons?: boolean;
  showLogout?: boolean;
  /** Shows the membership, if the shopper's account is linked. */
  hasMembership?: boolean;
}

/** Links to the account pages, and the logout button. */
export const UserMenuLinks = observer(function UserMenuLinks(props: UserMenuLinksProps) {
  const { showIcons = true, showLogout = true, hasMembership } = props;
  const services = useServices();
  const { analytics, auth, config, express, kovraCommService, lang } = services;
  // `unless` names a config flag that removes the entry when it is set: with `unless:
  // 'disablePriceAlerts'`, the link disappears once `config.disablePriceAlerts` is truthy.
  const links = config.profileMenuLinks.filter(({ unless }) => !unless || !config[unless]);
  // Searched among the filtered links, so there is no logout button if the configuration has no
  // such entry or switches it off, even with `showLogout` set.
  const logout = showLogout && links.find(({ event }) => event === 'logout');
  // The checks run from left to right, so the placement is looked up only for a linked account and
  // after `express` has loaded.
  const showsMembership =
    hasMembership && auth.user?.tl_linked && express.hasLoaded && express.isPlacementConfigEnabled('userDropdown');

  // The label is looked up as a text key and used as it stands if no text is found. In the tests,
  // 'logout' becomes 'Logout', while 'Elsewhere' stays as it is.
  const getItemProps = (link: ProfileMenuLink) => ({
    id: link.id,
    className: 'kit-list-row',
    onClick(event: MouseEvent) {
      analytics.logEvent('nav user dropdown link', 'click', link.label);
      kovraCommService.send({ eventType: EventType.ACCOUNTMENUACTION, payload: { action: 'click' } });
      // Ordinary links end here and follow their `href`. Only the logout entry goes on to send the
      // second message.
      if (link.event !== 'logout') return;
      event.preventDefault();
      kovraCommService.send({ eventType: EventType.LOGOUT, payload: { authenticated: false } });
    },
    children: (
      <>
        {showIcons && link.iconCssClass && <FontIcon className={link.iconCssClass} />}
        {String(lang.getValue(link.label) ?? link.label)}
      </>
    ),
  });

  // The logout entry is skipped among the links, as it is a button without a target and has its
  // own place at the end.
  return (
    <List className="user-menu-links" style={useSlotStyles('UserMenuLinks').root}>
      {links.map(
        (link) =>
          link.href &&
          hasPage(services, link.href) &&
          link.event !== 'logout' && (
            <li key={link.id}>
              <SafeLink {...getItemProps(link)} href={createPlatformUrl(config, link.href)} />
            </li>
          ),
      )}
      {showsMembership && (
        <li>
          <MembershipEntry />
        </li>
      )}
      {logout && (
        <li>
          <button type="button" {...getItemProps(logout)} />
        </li>
      )}
    </List>
  );
});
