/*
 * Puts the membership promotion into the same popover frame that holds the account links, with
 * `align` going to the frame and `onClose` to the promotion inside it.
 */
import type { ComponentProps } from 'react';
import { TlExpressPopover } from '../../membership/placements/TlExpressPopover';
import { UserMenuPopover } from './UserMenuPopover';

interface MembershipOfferProps extends Pick<ComponentProps<typeof UserMenuPopover>, 'align'> {
  onClose: () => void;
}

/** Popover below the user menu that promotes the membership. */
export const MembershipOffer = ({ align, onClose }: MembershipOfferProps) => (
  <UserMenuPopover align={align}>
    <TlExpressPopover onClose={onClose} />
  </UserMenuPopover>
);
