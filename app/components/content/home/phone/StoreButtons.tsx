/*
 * Shows where and when the customer shops, as buttons that open the selector at the matching
 * stage. The intent decides the form: in store there is one button with the store and today's
 * hours, otherwise one for delivery or pickup and, unless hidden, one for the time slot.
 * `StoreButton` makes the call to the selector for them.
 */
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { todaysHours } from '../../../../shared/filters/dates';
import { FontIcon, type IconClass } from '../../../../shared/kit/Icon';
import { lazyComponent } from '../../../../shell/lazyLoading';
import { useServices } from '../../../../shell/services';
import type { SelectorStage } from '../../../context/selector/stages';
import { getMainLabel } from '../../../context/timeslots/timeslotLabels';
import { getBannerWithLogo } from '../storeBanner';
import { texts } from '../texts';

const BannerImage = lazyComponent(() => import('../../../../shared/display/banners').then((code) => code.BannerImage));

/** Buttons for store and time slot, which open the shopping selector. */
export const StoreButtons = observer(function StoreButtons() {
  const services = useServices();
  const { auth, config, lang, reservationService, rootScope, timeslotService } = services;

  const { intent, deliveryPostalCode } = auth.getContext();
  // The fallback covers a missing user, so `store` may be `undefined` and is read with care below.
  const { store } = auth.user ?? {};
  const { defaultSelectorService: stages, shoppingSelector } = config;
  const banner = getBannerWithLogo(services);
  // Without a banner this is a falsy value, which leaves the logo out.
  const logo = banner && <BannerImage bannerSlug={banner} />;
  const { displayReservation: timeslot, previewTimeslot } = reservationService;

  if (intent === 'instore') {
    const hours = todaysHours(store?.store_hours);
    // The language text takes precedence, and the configured title is used only if that text is
    // null or undefined.
    const title = lang.getValue('shoppingContextAltTitles.instore') ?? shoppingSelector.instore.title;
    return (
      <div className="home-store">
        <StoreButton icon="icon-list" title={String(title)} stage={stages.mobileHomeInstore}>
          {store && logo} {store?.name}
          {hours && (
            <small>
              {texts.todaysHours} {hours}
            </small>
          )}
        </StoreButton>
      </div>
    );
  }

  // `instore` has returned by now, and whatever isn't delivery is treated as pickup.
  const isDelivery = intent === 'delivery';
  // For delivery the postal code is shown, with the store's name as the substitute if there is
  // none; pickup shows the name even if a code is known. `modifyingTrelliscoOrder` blocks the
  // first button but not the time slot. The time slot's title depends on `previewTimeslot`, while
  // its label comes from `displayReservation`.
  return (
    <div className="home-store">
      <StoreButton
        icon={isDelivery ? 'icon-delivery' : 'icon-pickup'}
        title={isDelivery ? shoppingSelector.delivery.title : shoppingSelector.pickup.title}
        stage={isDelivery ? stages.mobileHomeDelivery : stages.mobileHomePickup}
        disabled={rootScope.modifyingTrelliscoOrder}
      >
        {logo} {(isDelivery && deliveryPostalCode) || store?.name}
      </StoreButton>
      {!timeslotService.areHidden && (
        <StoreButton
          icon="icon-clock"
          title={previewTimeslot ? texts.timeslotAvailable : texts.yourTimeslot}
          stage="timeslot"
        >
          {getMainLabel(timeslot, { verboseLevel: 1, returnLabel: false }, services)}
        </StoreButton>
      )}
    </div>
  );
});

interface StoreButtonProps {
  icon: IconClass;
  title: string;
  /**
   * The point at which the selector opens.
   */
  stage: SelectorStage;
  disabled?: boolean;
  children: ReactNode;
}

const StoreButton = observer(function StoreButton({ icon, title, stage, disabled, children }: StoreButtonProps) {
  const { shoppingSelectorService } = useServices();
  // The click doesn't wait for the selector, so nothing here depends on its outcome.
  return (
    <button type="button" disabled={disabled} onClick={() => void shoppingSelectorService.open(stage)}>
      <FontIcon className={icon} />
      <b>{title}</b>
      <span>{children}</span>
    </button>
  );
});
