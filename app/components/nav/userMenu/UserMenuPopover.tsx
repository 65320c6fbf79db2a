import type { ComponentProps } from 'react';
import { Card } from '../../../shared/kit/Card';
import './UserMenuPopover.css';

interface UserMenuPopoverProps extends ComponentProps<'div'> {
  /** The side on which it ends with its button, and where its arrow is. */
  align?: 'left' | 'right';
}

export function UserMenuPopover({ align = 'left', style, ...card }: UserMenuPopoverProps) {
  return <Card {...card} className="user-menu-popover" data-align={align} noBorder styles={{ root: style }} />;
}
