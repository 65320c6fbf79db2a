import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { lazyComponent } from '../../shell/lazyLoading';
import type { IconClass } from './Icon';
import { type TriggerProps, useTrigger } from './useTrigger';

const MenuLayer = lazyComponent(() => import('./MenuLayer').then((code) => code.MenuLayer));

export interface MenuItem {
  /** Needed where two labels are the same or a label isn't a text. */
  key?: string;
  label: ReactNode;
  icon?: IconClass;
  disabled?: boolean;
  /** Makes it a link. */
  href?: string;
  onSelect?: () => void;
}

interface DropdownMenuProps {
  /** Draws the control that opens it, with the given props. */
  trigger: (props: TriggerProps) => ReactNode;
  items: readonly MenuItem[];
  align?: 'start' | 'center' | 'end';
  onOpenChange?: (open: boolean) => void;
  className?: string;
}

/** A list of things to do, moved through with the arrow keys. Lists of links to pages are better in a Popover. */
export const DropdownMenu = observer(function DropdownMenu(props: DropdownMenuProps) {
  const { trigger, items, align = 'start', onOpenChange, className } = props;
  const { control, layer } = useTrigger('menu', undefined, onOpenChange);
  return (
    <>
      {trigger(control)}
      {layer && <MenuLayer {...layer} {...{ items, align, className }} />}
    </>
  );
});
