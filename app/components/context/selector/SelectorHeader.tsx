/*
 * Draws the bar above the current stage and decides which of its parts appear. The rules for the
 * back and close buttons combine the stage, the screen type, the configuration and the modal
 * options. Both buttons act through the frame, and the back button does nothing while the frame is
 * saving. Title, icon and a class name follow the effective shopping mode.
 */
import { observer } from 'mobx-react-lite';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { retailerImage } from '../../../shared/images/assets';
import { Button } from '../../../shared/kit/Button';
import { DialogBar } from '../../../shared/kit/Dialog';
import { FontIcon, type IconClass } from '../../../shared/kit/Icon';
import { Image } from '../../../shared/kit/Image';
import type { ShoppingMode } from '../../../shared/records/user';
import { type Services, useServices } from '../../../shell/services';
import type { SelectorFrame } from './selectorFrame';
import { offersAny, type SelectorStage } from './stages';
import { texts } from './texts';

/**
 * Partial, so a mode without an entry yields undefined and users of the map must check before
 * drawing an icon.
 */
export const MODE_ICONS: Partial<Record<ShoppingMode, IconClass>> = {
  pickup: 'icon-pickup',
  delivery: 'icon-delivery',
  instore: 'icon-list',
};

/** The stage that the back button leads to, and the id of the button. */
const BACK_BUTTONS: Partial<Record<SelectorStage, { to: SelectorStage; id: string }>> = {
  storeSelector: { to: 'shoppingContext', id: 'shopping-selector-parent-set-shopping-selector-stage-context' },
  timeslot: { to: 'storeSelector', id: 'shopping-selector-set-shopping-selector-stage-store' },
  bannerSelector: { to: 'storeSelector', id: 'shopping-selector-set-shopping-selector-stage-banner' },
};

/**
 * The dialog's handler for the browser's back action also asks this function, so the visible
 * button and that action lead to the same stage.
 */
export function getBackButton({ config, mobileService, modalOptions }: Services, stage: SelectorStage) {
  // Without these modes there is no choice to go back to.
  if (stage === 'storeSelector' && !offersAny(config, 'delivery', 'pickup')) return undefined;
  // Phones show the button without asking the modal options. Stages that have no entry, such as
  // confirmation, get none in either case.
  return mobileService.isMobile || modalOptions.isBackButtonVisible() ? BACK_BUTTONS[stage] : undefined;
}

/**
 * Decides from the most general rule to the most specific: the modal options can hide the button
 * in any stage, then larger screens and phones differ.
 */
function hasCloseButton({ config, mobileService, modalOptions }: Services, stage: SelectorStage) {
  const isStoreMandatory = config.enableMandatoryStoreSelection;
  if (!modalOptions.isCloseButtonVisible()) return false;
  // On larger screens only a mandatory store selection takes the button away.
  if (!mobileService.isMobile) return stage !== 'storeSelector' || !isStoreMandatory;
  // On phones this stage gets a close button only where it has no back button. If delivery is
  // offered, the back button appears and the close button doesn't.
  if (stage === 'storeSelector') return !isStoreMandatory && !offersAny(config, 'delivery', 'pickup');
  return stage !== 'bannerSelector' && stage !== 'cartToListMigration';
}

/**
 * Falls through to the next source when a title is missing or empty; the service's title is the
 * last resort.
 */
function getModeTitle({ config, shoppingContextService }: Services, mode: ShoppingMode) {
  const { fulfilledByTrellisco, poweredByTitle, title } = config.shoppingSelector[mode];
  return (fulfilledByTrellisco && poweredByTitle) || title || shoppingContextService.getShoppingModeTitle(mode);
}

/** Back button, title and close button. On phones the title is the retailer's logo. */
export const SelectorHeader = observer(function SelectorHeader({ frame }: { frame: SelectorFrame }) {
  const services = useServices();
  const { config, mobileService } = services;
  const analytics = useAnalyticsProps();
  const { shoppingSelectorStage: stage } = frame;
  const { effectiveMode: mode } = services.shoppingContextService;
  const { isMobile } = mobileService;
  const { aria } = texts;
  // Collapsed headers have no title. The mode stage brings its own heading, so a second one would
  // be redundant there.
  const isCollapsed = !isMobile && (stage === 'shoppingContext' || stage === 'cartToListMigration');
  const icon = MODE_ICONS[mode];
  // Undefined when this stage has nowhere to go back to, which leaves the button out.
  const back = getBackButton(services, stage);
  return (
    <DialogBar className={`shopping-selector-header ${mode}`} data-collapsed={isCollapsed || undefined}>
      {back && (
        <Button
          id={back.id}
          variant="plain"
          round
          iconBefore="icon-back"
          aria-label={isMobile ? aria.back : aria.goToShoppingContextSelector}
          onClick={() => frame.isSaving || frame.setShoppingSelectorStage(back.to)}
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
            {getModeTitle(services, mode)}
          </h1>
        )
      )}
      {hasCloseButton(services, stage) && (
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
