import { observer } from 'mobx-react-lite';
import type { MouseEvent } from 'react';
import { EventType } from '../../../platform/comm/eventType';
import { FontIcon } from '../../../shared/kit/Icon';
import { List } from '../../../shared/kit/List';
import { type SlotStyles, useSlotStyles } from '../../../shared/kit/useSlotStyles';
import { SafeLink } from '../../../shared/markup/SafeLink';
import type { User } from '../../../shared/records/user';
import type { ProfileMenuLink } from '../../../shell/config/builtin/navigation';
import { lazyComponent } from '../../../shell/lazyLoading';
import { hasPage } from '../../../shell/page';
import { createPlatformUrl } from '../../../shell/platformChecks';
import { type Services, useServices } from '../../../shell/services';
import './UserMenuLinks.css';

const MembershipEntry = lazyComponent(() => import('./MembershipEntry').then((code) => code.MembershipEntry));

interface UserMenuLinksProps {
  showIcons?: boolean;
  showLogout?: boolean;
  tlExpressService?: Services['express'];
  /** Icon URL. */
  tlExpressIconSrc?: string;
  onItemClick?: (event: MouseEvent, link: ProfileMenuLink) => void;
  /** Required to show the membership. */
  user?: User;
  styles?: SlotStyles<'root'>;
}

/** Links to the account pages, and the logout button. */
export const UserMenuLinks = observer(function UserMenuLinks(props: UserMenuLinksProps) {
  const { showIcons = true, showLogout = true, tlExpressService, tlExpressIconSrc, onItemClick, user, styles } = props;
  const services = useServices();
  const { analytics, config, kovraCommService, lang } = services;
  const links = config.profileMenuLinks.filter(({ unless }) => !unless || !config[unless]);
  const logout = showLogout && links.find(({ event }) => event === 'logout');
  const isMembershipAvailable = user?.tl_linked && tlExpressService?.hasLoaded;
  const membership =
    isMembershipAvailable && tlExpressService.isPlacementConfigEnabled('userDropdown') && tlExpressService;

  const getItemProps = (link: ProfileMenuLink) => ({
    id: link.id,
    className: 'kit-list-row',
    onClick(event: MouseEvent) {
      analytics.logEvent('nav user dropdown link', 'click', link.label);
      kovraCommService.send({ eventType: EventType.ACCOUNTMENUACTION, payload: { action: 'click' } });
      onItemClick?.(event, link);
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

  return (
    <List className="user-menu-links" style={useSlotStyles('UserMenuLinks', styles).root}>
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
      {membership && (
        <li>
          <MembershipEntry iconSrc={tlExpressIconSrc} />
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
