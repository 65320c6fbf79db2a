import type { ComponentProps } from 'react';
import { Card } from '../../../shared/kit/Card';
import './UserMenuPopover.css';

interface UserMenuPopoverProps extends Omit<ComponentProps<typeof Card>, 'className' | 'noBorder'> {
  /** Side of the button to which popover and arrow are aligned. */
  align: 'left' | 'right';
}

export const UserMenuPopover = ({ align, ...card }: UserMenuPopoverProps) => (
  <Card {...card} className="user-menu-popover" data-align={align} noBorder />
);
