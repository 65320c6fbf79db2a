/*
 * Shows how the shopper is currently shopping as one button, which opens the mobile selector. The
 * title is either the shopping mode or the banner's name, depending on the configuration. Shops
 * with neither pickup nor delivery have nothing to select and get a logo instead.
 */
import { observer } from 'mobx-react-lite';
import { retailerImage } from '../../../shared/images/assets';
import { FontIcon } from '../../../shared/kit/Icon';
import { Image } from '../../../shared/kit/Image';
import { VisuallyHidden } from '../../../shared/kit/VisuallyHidden';
import { sameId } from '../../../shared/records/common';
import type { Services } from '../../../shell/services';
import { useServices } from '../../../shell/services';
import { useReservationTimeslotContent } from '../../context/timeslots/useTimeslotLabel';
import { openMobileContextSelector } from './openMobileContextSelector';
import './PhoneSelector.css';
import { texts } from './texts';

/** Shows the shopping mode and opens the shopping selector. */
export const PhoneSelector = observer(function PhoneSelector() {
  const services = useServices();
  // Must stay above the early return, because React needs the same hooks to run on every render.
  const { bodyText: timeslot } = useReservationTimeslotContent();
  const { auth, config, rootScope } = services;
  const { delivery, pickup } = config.shoppingSelector;
  // Either mode alone is enough for the button; the logo appears only if both are missing.
  if (!pickup.exists && !delivery.exists)
    return (
      <Image
        eager
        className="nav-light-logo"
        src={retailerImage('images/header-logo-light')}
        fallback={retailerImage('images/footer-logo')}
        alt={texts.aria.headerLogoAlt}
      />
    );
  // The button is locked while an order of this type is being modified. The second line, with
  // mode, address and time slot, appears only in the non-tabulated view.
  return (
    <button
      type="button"
      className="nav-phone-selector"
      disabled={rootScope.modifyingTrelliscoOrder}
      onClick={() => openMobileContextSelector(services)}
    >
      <VisuallyHidden>{texts.hereIsHowYoureCurrentlyShopping}</VisuallyHidden>
      <b>
        <span>{getTitle(services)}</span>
        <FontIcon className="icon-chevron-down" />
      </b>
      {config.multipleBanners.enableNonTabulatedView && (
        <small>
          {auth.getContext().intent} {auth.user?.store?.address.address1} {timeslot}
        </small>
      )}
    </button>
  );
});

/**
 * Chooses between two kinds of title, and is called during rendering so that the observer tracks
 * what it reads.
 */
function getTitle({ auth, config, shoppingContextService }: Services) {
  const { banners, enableNonTabulatedView } = config.multipleBanners;
  const store = auth.user?.store;
  // Falls back to the default shopping mode.
  const mode = auth.getContext().intent ?? config.defaultShoppingContext;
  // Without a store there is no banner to name, so the mode's title also serves the non-tabulated
  // view until a store is known.
  if (!enableNonTabulatedView || !store) return shoppingContextService.getShoppingModeTitle(mode);
  // Matches the store's external id against the configured banners. If none matches, or the match
  // has no name, the store's own `banner` value is shown.
  return banners.find(({ bannerExtId }) => sameId(bannerExtId, store.ext_id))?.name ?? store.banner;
}
