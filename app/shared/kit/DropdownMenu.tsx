import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { lazyComponent } from '../../shell/lazyLoading';
import type { IconClass } from './Icon';
import { LayerFailure } from './LayerFailure';
import { type TriggerProps, useTrigger } from './useTrigger';

const MenuLayer = lazyComponent(() => import('./MenuLayer').then((code) => code.MenuLayer), undefined, LayerFailure);

export interface MenuItem {
  /** Required if labels are not unique strings. */
  key?: string;
  label: ReactNode;
  icon?: IconClass;
  disabled?: boolean;
  /** Renders the item as a link. */
  href?: string;
  onSelect?: () => void;
}

interface DropdownMenuProps {
  /** Renders the button that opens the menu. */
  trigger: (props: TriggerProps) => ReactNode;
  items: readonly MenuItem[];
  align?: 'start' | 'center' | 'end';
  onOpenChange?: (open: boolean) => void;
  className?: string;
}

/** Menu of actions with arrow key navigation. Use `Popover` for lists of links. */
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
