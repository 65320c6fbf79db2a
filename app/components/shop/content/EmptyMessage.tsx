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

/** Shown instead of an empty list: the reason and further links. */
export function EmptyMessage({ icon = 'icon-search', children }: { icon?: IconClass; children: ReactNode }) {
  return (
    <div className="empty-message">
      <FontIcon className={icon} size="large" />
      {children}
    </div>
  );
}

/**
 * Returns the shopping modes that have products for an empty list. A page number beyond the last page is also empty,
 * but `item_count` isn't 0 then.
 */
export const otherModes = ({ item_count, available_context_types = [] }: ProductListPage<unknown>) =>
  item_count ? [] : available_context_types;

interface OtherModesMessageProps {
  modes: readonly ShoppingMode[];
  /** The search term or the name of the list. */
  term: string;
  children?: ReactNode;
}

/** Shown instead of an empty list that has products in other shopping modes. */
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

export const ContinueShopping = observer(function ContinueShopping() {
  const { analytics } = useServices();
  return (
    <ContinueShoppingLink onClick={() => analytics.logEvent('cart continue shopping link', 'click')}>
      {texts.continueShopping}
    </ContinueShoppingLink>
  );
});
