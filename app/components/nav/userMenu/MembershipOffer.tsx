import type { ComponentProps } from 'react';
import { TlExpressPopover } from '../../membership/placements/TlExpressPopover';
import { UserMenuPopover } from './UserMenuPopover';

interface MembershipOfferProps extends Pick<ComponentProps<typeof UserMenuPopover>, 'align'> {
  zIndex?: number;
  onClose: () => void;
}

/** Popover below the user menu that promotes the membership. */
export const MembershipOffer = ({ align, zIndex, onClose }: MembershipOfferProps) => (
  <UserMenuPopover align={align} style={{ zIndex }}>
    <TlExpressPopover
      isNonModal
      primaryPage="main.tlExpress"
      onPrimaryButtonClicked={onClose}
      onSecondaryButtonClicked={onClose}
    />
  </UserMenuPopover>
);
