import { observer } from 'mobx-react-lite';
import type { MouseEvent } from 'react';
import { Button } from '../../../shared/kit/Button';
import type { IconClass } from '../../../shared/kit/Icon';
import type { SlotStyles } from '../../../shared/kit/useSlotStyles';
import type { ProfileMenuLink } from '../../../shell/config/builtin/content';
import { type Services, useServices } from '../../../shell/services';

export interface UserMenuProps {
  onLoginClick?: (event: MouseEvent) => void;
  onMenuClick?: (event: MouseEvent) => void;
  onItemClick?: (event: MouseEvent, link: ProfileMenuLink) => void;
  /** The membership's service, where the menu offers the membership. */
  tlExpressService?: Services['express'];
  /** Address of the membership's icon. */
  tlExpressIconSrc?: string;
  menuAlign?: 'left' | 'right';
  /** Whether the icon stands beside the text or above it. */
  contentAlign?: 'row' | 'column';
  /** Address of a picture in place of the icon. */
  imageBefore?: string;
  iconBefore?: IconClass;
  /** Makes an address of a picture's name. */
  loadImage?: (name: string) => string;
  zIndex?: number;
  styles?: SlotStyles<'root'>;
}

/** Signs guests in; shows shoppers their account. */
export const UserMenu = observer(function UserMenu({ onLoginClick, iconBefore = 'icon-user' }: UserMenuProps) {
  const { auth, lang } = useServices();
  const isGuest = auth.user?.status !== 'complete';
  return (
    <Button variant="plain" iconBefore={iconBefore} onClick={isGuest ? onLoginClick : () => auth.logout()}>
      {isGuest ? lang.values.loginOrRegister : lang.values.logout}
    </Button>
  );
});
