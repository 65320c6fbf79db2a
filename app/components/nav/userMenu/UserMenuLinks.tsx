import type { MouseEvent } from 'react';
import { List, ListItem } from '../../../shared/kit/List';
import type { SlotStyles } from '../../../shared/kit/useSlotStyles';
import type { User } from '../../../shared/records/user';
import type { ProfileMenuLink } from '../../../shell/config/builtin/content';
import { type Services, useServices } from '../../../shell/services';

export interface UserMenuLinksProps {
  showIcons?: boolean;
  showLogout?: boolean;
  tlExpressService?: Services['express'];
  /** Address of the membership's icon. */
  tlExpressIconSrc?: string;
  onItemClick?: (event: MouseEvent, link: ProfileMenuLink) => void;
  /** Without a shopper the membership isn't offered. */
  user?: User;
  styles?: SlotStyles<'root'>;
}

/** The pages of the account, and the way out. */
export function UserMenuLinks({ showIcons = true }: UserMenuLinksProps) {
  const { config, lang } = useServices();
  return (
    <List>
      {config.profileMenuLinks.map(
        ({ id, href, label, iconCssClass }) =>
          href && (
            <ListItem key={id} href={href} icon={showIcons ? (iconCssClass as 'icon-user') : undefined}>
              {String(lang.getValue(label))}
            </ListItem>
          ),
      )}
    </List>
  );
}
