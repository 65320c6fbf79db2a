import type { ComponentProps } from 'react';
import { Card } from '../../../shared/kit/Card';
import './UserMenuPopover.css';

interface UserMenuPopoverProps extends ComponentProps<'div'> {
  /** Side of the button to which popover and arrow are aligned. */
  align?: 'left' | 'right';
}

export function UserMenuPopover({ align = 'left', style, ...card }: UserMenuPopoverProps) {
  return <Card {...card} className="user-menu-popover" data-align={align} noBorder styles={{ root: style }} />;
}
