import { observer } from 'mobx-react-lite';
import type { MouseEvent } from 'react';
import { FontIcon } from '../../../shared/kit/Icon';
import { hasPage } from '../../../shell/page';
import { isPlainLinkClick, StateLink, type StateLinkProps } from '../../../shell/StateLink';
import { useServices } from '../../../shell/services';
import { currentState } from '../frame/pages';

/** Milliseconds in which the press is seen before the menu goes. */
const PRESS = 150;

interface MenuEntryProps extends StateLinkProps {
  icon?: string;
  /** Address of a picture in place of the icon. */
  image?: string;
}

/** An entry that leads to a page. When that one shows already, only the menu goes. */
export const MenuEntry = observer(function MenuEntry({ icon, image, children, ...link }: MenuEntryProps) {
  const services = useServices();
  const { mobileNavService, router } = services;
  const isCurrent = Boolean(currentState(services)) && router.stateService.includes(link.to);

  if (!hasPage(services, link.to)) return null;

  function go(event: MouseEvent<HTMLAnchorElement>) {
    if (!isPlainLinkClick(event)) return;
    event.preventDefault();
    if (currentState(services) === link.to) mobileNavService.hideSlideOutMenu();
    else setTimeout(() => void router.stateService.go(link.to, link.params), PRESS);
  }

  return (
    <li>
      <StateLink {...link} aria-current={isCurrent ? 'page' : undefined} onClick={go}>
        {icon && <FontIcon className={icon} />}
        {image && <img src={image} alt="" />}
        {children}
      </StateLink>
    </li>
  );
});
