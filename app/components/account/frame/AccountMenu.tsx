/*
 * Builds the account navigation from the items of `AccountMenuService`, drops those that are not
 * available, and renders each remaining one as a button, a link within the shop or an external
 * link.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { AnalyticsNavLink } from '../../../shared/kit/AnalyticsLink';
import { hasPage } from '../../../shell/page';
import { useServices } from '../../../shell/services';
import { type AccountMenuItem, AccountMenuService } from './accountMenuService';
import { texts } from './texts';

/** Navigation between the account pages. */
export const AccountMenu = observer(function AccountMenu() {
  const services = useServices();
  // The list is fetched once, but `isShown` runs on each render, so conditions that read
  // observable values still update the menu.
  const [items] = useState(() => services.get(AccountMenuService).getAccountMenuItems());
  // An item without a condition or a state passes that part of the check.
  const isShown = ({ ngIf, sref }: AccountMenuItem) => (!ngIf || ngIf()) && (!sref || hasPage(services, sref));
  return (
    <nav className="account-menu" aria-label={texts.aria.accountMenu}>
      <ul>
        {items.filter(isShown).map((item) => (
          <li key={item.label}>
            <AccountMenuEntry {...item} />
          </li>
        ))}
      </ul>
    </nav>
  );
});

const AccountMenuEntry = observer(function AccountMenuEntry({ id, label, sref, extLink, onClick }: AccountMenuItem) {
  const { config, gigyaService } = useServices();
  const { click } = useAnalyticsProps();
  const category = 'account menu link';
  const changePassword = () => void (config.gigya.enabled && gigyaService.gigyaChangePassword());
  // `gigya` is a marker here, not an address, and takes precedence over the item's own `onClick`.
  const handleClick = extLink === 'gigya' ? changePassword : onClick;
  // A handler wins over `sref`, and `extLink` is used only if both are missing.
  if (handleClick)
    return (
      <button type="button" id={id} {...click(category, 'click', label)} onClick={handleClick}>
        {label}
      </button>
    );
  return sref ? (
    <AnalyticsNavLink id={id} to={sref} clickAnalytics={{ category, label }}>
      {label}
    </AnalyticsNavLink>
  ) : (
    <a id={id} href={extLink} target="_blank" rel="noopener noreferrer" {...click(category, 'click', label)}>
      {label}
    </a>
  );
});
