import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { ContinueShoppingLink } from '../../../shared/display/ContinueShoppingLink';
import { FontIcon, type IconClass } from '../../../shared/kit/Icon';
import type { ProductListPage } from '../../../shared/records/product';
import type { ShoppingMode } from '../../../shared/records/user';
import { useServices } from '../../../shell/services';
import { EmptyResultsContextSwitcher } from '../../context/prompts/EmptyResultsContextSwitcher';
import './EmptyMessage.css';
import { texts } from './texts';

/** In place of a list that holds nothing: why, and where to go from here. */
export function EmptyMessage({ icon = 'icon-search', children }: { icon?: IconClass; children: ReactNode }) {
  return (
    <div className="empty-message">
      <FontIcon className={icon} size="large" />
      {children}
    </div>
  );
}

/** The ways of shopping in which an empty list has goods. A page behind the last one is empty too, but its list is not. */
export const otherModes = ({ item_count, available_context_types = [] }: ProductListPage<unknown>) =>
  item_count ? [] : available_context_types;

interface OtherModesMessageProps {
  modes: readonly ShoppingMode[];
  /** What was looked for. */
  term: string;
  children?: ReactNode;
}

/** In place of a list that other ways of shopping would fill. */
export function OtherModesMessage({ modes, term, children }: OtherModesMessageProps) {
  return (
    <EmptyMessage>
      <EmptyResultsContextSwitcher
        searchTerm={term}
        showPickupContextSwitch={modes.includes('pickup')}
        showDeliveryContextSwitch={modes.includes('delivery')}
        showCateringContextSwitch={modes.includes('catering')}
      />
      {children}
    </EmptyMessage>
  );
}

/** The way back to the goods. */
export const ContinueShopping = observer(function ContinueShopping() {
  const { analytics } = useServices();
  return (
    <ContinueShoppingLink onClick={() => analytics.logEvent('cart continue shopping link', 'click')}>
      {texts.continueShopping}
    </ContinueShoppingLink>
  );
});
