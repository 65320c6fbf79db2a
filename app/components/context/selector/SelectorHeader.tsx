import { observer } from 'mobx-react-lite';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { retailerImage } from '../../../shared/images/assets';
import { Button } from '../../../shared/kit/Button';
import { DialogBar } from '../../../shared/kit/Dialog';
import { FontIcon, type IconClass } from '../../../shared/kit/Icon';
import { Image } from '../../../shared/kit/Image';
import type { ShoppingMode } from '../../../shared/records/user';
import { useServices } from '../../../shell/services';
import type { SelectorFrame } from './selectorFrame';
import { texts } from './texts';

export const MODE_ICONS: Partial<Record<ShoppingMode, IconClass>> = {
  pickup: 'icon-pickup',
  delivery: 'icon-delivery',
  instore: 'icon-list',
};

/** Back button, title and close button. On phones the title is the retailer's logo. */
export const SelectorHeader = observer(function SelectorHeader({ frame }: { frame: SelectorFrame }) {
  const { config, mobileService } = useServices();
  const analytics = useAnalyticsProps();
  const { shoppingSelectorStage: stage, shopContextIntent: mode } = frame;
  const { isMobile } = mobileService;
  const { aria } = texts;
  const isCollapsed = !isMobile && (stage === 'shoppingContext' || stage === 'cartToListMigration');
  const icon = MODE_ICONS[mode];
  return (
    <DialogBar className={`shopping-selector-header ${mode}`} data-collapsed={isCollapsed || undefined}>
      {frame.isBackButtonVisible() && (
        <Button
          id={frame.getBackButtonId()}
          variant="plain"
          round
          iconBefore="icon-back"
          aria-label={isMobile ? aria.back : aria.goToShoppingContextSelector}
          onClick={() => frame.handleBackButtonClickFrom(stage)}
        />
      )}
      {isMobile ? (
        <Image
          eager
          src={config.useAltShoppingModalLogo ? retailerImage('images/shopping-modal-logo') : undefined}
          fallback={retailerImage('images/header-logo')}
          alt={aria.brandLogo}
        />
      ) : (
        !isCollapsed && (
          <h1>
            {icon && <FontIcon className={icon} />}
            {frame.shoppingContextText}
          </h1>
        )
      )}
      {frame.showCloseButton() && (
        <Button
          id="shopping-selector-parent-process-modal-close-click"
          variant="plain"
          round
          iconBefore="icon-close"
          aria-label={aria.modalClose}
          onClick={() => frame.processModalCloseClick()}
          {...analytics.click('shop modal close button', 'click')}
        />
      )}
    </DialogBar>
  );
});
