import { observer } from 'mobx-react-lite';
import { Button } from '../../../shared/kit/Button';
import type { IconClass } from '../../../shared/kit/Icon';
import { useServices } from '../../../shell/services';

export type ContextButton = 'icon' | 'context' | 'store' | 'reservation';

export interface ContextSelectorProps {
  onContextButtonClick: (button: ContextButton) => void;
  reservationTimeslotButtonContent?: { prependText: string; bodyText: string };
  /** Logo of the store's brand. */
  bannerImageUrl?: string;
  isDisabled?: boolean;
}

/** How and where the shopper shops; each part opens the fitting stage of the shopping selector. */
export const ContextSelector = observer(function ContextSelector(props: ContextSelectorProps) {
  const { onContextButtonClick, isDisabled } = props;
  const { auth, config, lang, shoppingContextService } = useServices();
  const { deliveryPostalCode, intent = config.defaultShoppingContext } = auth.getContext();
  const { atStore, selectAStore, to } = lang.values;
  const place = intent === 'delivery' ? deliveryPostalCode : (auth.user?.store?.name ?? selectAStore);
  return (
    <div className="context-selector">
      <Button
        variant="plain"
        iconBefore={`icon-${intent === 'instore' ? 'list' : intent}` as IconClass}
        disabled={isDisabled}
        onClick={() => onContextButtonClick('context')}
      >
        {shoppingContextService.getShoppingModeTitle()}
      </Button>
      <Button variant="link" disabled={isDisabled} onClick={() => onContextButtonClick('store')}>
        {intent === 'delivery' ? to : atStore} {place}
      </Button>
    </div>
  );
});
