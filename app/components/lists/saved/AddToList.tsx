/*
 * Provides the heart button that opens the menu of saved lists. `AddToList` owns the open state
 * and picks the container: a bottom panel on mobile, a popover elsewhere. Both show the same menu,
 * which can close its container through `onClose`. `Toggle` draws the button and asks the `list`
 * service whether the products are already saved, so its label and checkmark follow that state.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { Button } from '../../../shared/kit/Button';
import { FontIcon } from '../../../shared/kit/Icon';
import { Panel } from '../../../shared/kit/Panel';
import { Popover } from '../../../shared/kit/Popover';
import { Tooltip } from '../../../shared/kit/Tooltip';
import type { TriggerProps } from '../../../shared/kit/useTrigger';
import { VisuallyHidden } from '../../../shared/kit/VisuallyHidden';
import type { ProductConfiguration } from '../../../shared/records/product';
import { LoadingFallback, lazyComponent } from '../../../shell/lazyLoading';
import { useServices } from '../../../shell/services';
import { getProductLabel } from '../../product/record/products';
import './AddToList.css';
import { getProduct, type SavableItem } from './listItems';
import { texts } from './texts';

/**
 * The menu's code is a separate chunk loaded on demand. The `then` picks the named export out of
 * the module.
 */
const AddToListMenu = lazyComponent(
  () => import('./AddToListMenu').then((code) => code.AddToListMenu),
  LoadingFallback,
);

/**
 * The same props go to the button and to the menu, so an addition here reaches both through the
 * spreads.
 */
export interface AddToListProps {
  /** Products that are saved together. */
  products: readonly SavableItem[];
  /** "icon" is for product tiles. */
  toggleStyle?: 'button' | 'text' | 'icon';
  /**
   * Passed along with the products when looking up, adding and removing, so that the chosen
   * configuration takes part in each of these.
   */
  configuration?: ProductConfiguration;
  /**
   * Disables the button, which keeps the menu from being opened by it.
   */
  isConfigurationInvalid?: boolean;
  /** Hides links to other pages. */
  isExternalRoutesDisabled?: boolean;
  /** Analytics event of the button. */
  analyticsName?: string;
}

/** Button that saves products to the shopper's lists. Hidden for guests. */
export const AddToList = observer(function AddToList(props: AddToListProps) {
  // Both hooks run before the guest check, because a sign-in can change its result between
  // renders. A missing user and one with status 'trial' both count as guests.
  const { auth, mobileService } = useServices();
  const [isOpen, setOpen] = useState(false);
  if (!auth.user || auth.user.status === 'trial') return null;

  const label = texts.aria.saveItemForLater;
  const menu = <AddToListMenu {...props} onClose={() => setOpen(false)} />;
  // The panel has no trigger of its own, so the ARIA state and the click handler are written out
  // here. The popover below supplies them through its `trigger` callback.
  if (mobileService.isMobile)
    return (
      <>
        <Toggle
          {...props}
          trigger={{ 'aria-expanded': isOpen, 'aria-haspopup': 'dialog', onClick: () => setOpen(true) }}
        />
        <Panel side="bottom" open={isOpen} onClose={() => setOpen(false)} label={label}>
          {menu}
        </Panel>
      </>
    );
  return (
    <Popover
      label={label}
      align="end"
      open={isOpen}
      onOpenChange={setOpen}
      trigger={(trigger) => <Toggle {...props} trigger={trigger} />}
    >
      {menu}
    </Popover>
  );
});

const Toggle = observer(function Toggle(props: AddToListProps & { trigger: Partial<TriggerProps> }) {
  const { analyticsName, configuration, isConfigurationInvalid, products, toggleStyle, trigger } = props;
  const { list, mobileService } = useServices();
  const { click } = useAnalyticsProps();
  const { addedTo, addTo, saved, saveForLater, saveForLaterLists, aria } = texts;
  // The length check comes first, so that an empty selection is never shown as saved.
  const isSaved = products.length > 0 && list.itemsInOneList(products, configuration);
  const isIcon = toggleStyle === 'icon';
  // A product name is used only if there is exactly one product. One product gives "<action>
  // <lists>: <product>"; two or none give the text without a name.
  const [product, ...others] = products.map(getProduct);
  const saving = `${isSaved ? addedTo : addTo} ${saveForLaterLists}`;
  // Includes the product name, because a page can have many of these buttons.
  const name = product && !others.length ? `${saving}: ${getProductLabel(product)}` : saving;
  // Without `toggleStyle` the button looks like 'button'. An icon button has no visible label
  // unless `products` is empty; it is then disabled too. The tooltip is off on mobile.
  return (
    <Tooltip content={`${addTo} ${saveForLaterLists}`} repeatsName disabled={mobileService.isMobile}>
      <Button
        {...trigger}
        {...(analyticsName && click(analyticsName, 'click'))}
        className="add-to-list"
        variant={toggleStyle === 'text' || isIcon ? 'plain' : 'outline'}
        size="small"
        round={isIcon}
        disabled={!products.length || isConfigurationInvalid}
        // Starts with the visible label, so that voice control finds the button.
        aria-label={isSaved && !isIcon ? `${saved}: ${name}` : name}
      >
        <span className="add-to-list-heart">
          <FontIcon className="icon-heart" />
          {isSaved && toggleStyle !== 'text' && (
            <span className="add-to-list-badge">
              <FontIcon className="icon-checkmark" />
              <VisuallyHidden>{aria.addedToList}</VisuallyHidden>
            </span>
          )}
        </span>
        {(!isIcon || !products.length) && (
          <span className="add-to-list-label" data-longest={saveForLater}>
            {isSaved ? saved : saveForLater}
          </span>
        )}
      </Button>
    </Tooltip>
  );
});
