import { observer } from 'mobx-react-lite';
import type { MouseEvent } from 'react';
import { FontIcon } from '../../../shared/kit/Icon';
import { hasPage } from '../../../shell/page';
import { isPlainLinkClick, StateLink, type StateLinkProps } from '../../../shell/StateLink';
import { useServices } from '../../../shell/services';
import { getCurrentState } from '../frame/pages';

/** In milliseconds. Keeps the pressed state visible before the menu closes. */
const CLICK_FEEDBACK_TIME = 150;

interface MenuEntryProps extends StateLinkProps {
  icon?: string;
  /** Image URL, replaces the icon. */
  image?: string;
}

/** Links to a page. If it is the current page, a click only closes the menu. */
export const MenuEntry = observer(function MenuEntry({ icon, image, children, ...link }: MenuEntryProps) {
  const services = useServices();
  const { mobileNavService, router } = services;
  const isCurrent = Boolean(getCurrentState(services)) && router.stateService.includes(link.to);

  if (!hasPage(services, link.to)) return null;

  function handleClick(event: MouseEvent<HTMLAnchorElement>) {
    if (!isPlainLinkClick(event)) return;
    event.preventDefault();
    if (getCurrentState(services) === link.to) mobileNavService.hideSlideOutMenu();
    else setTimeout(() => void router.stateService.go(link.to, link.params), CLICK_FEEDBACK_TIME);
  }

  return (
    <li>
      <StateLink {...link} aria-current={isCurrent ? 'page' : undefined} onClick={handleClick}>
        {icon && <FontIcon className={icon} />}
        {image && <img src={image} alt="" />}
        {children}
      </StateLink>
    </li>
  );
});
