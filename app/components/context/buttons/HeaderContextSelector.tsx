import { observer } from 'mobx-react-lite';
import type { ShoppingMode } from '../../../shared/records/user';

export interface HeaderContextSelectorProps {
  className?: string;
  /** The mode that phones name. */
  shopMode?: ShoppingMode;
}

/** How, where and when the shopper shops, for headers that only know their place. */
export const HeaderContextSelector = observer(function HeaderContextSelector(_props: HeaderContextSelectorProps) {
  return null;
});
