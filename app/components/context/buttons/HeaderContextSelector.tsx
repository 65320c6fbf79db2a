/*
 * Connects the context selector to the shop's state and picks the form that fits the screen. On
 * larger screens it gathers timeslot text, banner logo and cart state for `ContextSelector` and
 * sends its clicks to `openSelectorStage`. On phones a single button opens the mobile selector
 * instead, or a logo takes its place. Both forms read observable services while rendering, so they
 * follow changes of user, cart and configuration.
 */
import { observer } from 'mobx-react-lite';
import { useIsMobile } from '../../../shared/hooks/shopState';
import { retailerImage } from '../../../shared/images/assets';
import { Button } from '../../../shared/kit/Button';
import { Image } from '../../../shared/kit/Image';
import type { ShoppingMode } from '../../../shared/records/user';
import { useServices } from '../../../shell/services';
import { openMobileContextSelector } from '../../nav/context/openMobileContextSelector';
import { useReservationTimeslotContent } from '../timeslots/useTimeslotLabel';
import { ContextSelector } from './ContextSelector';
import { openSelectorStage } from './openSelectorStage';
import { texts } from './texts';

/**
 * Both props are optional, because the component is also registered as a widget that may be placed
 * without any.
 */
interface HeaderContextSelectorProps {
  className?: string;
  /** Shopping mode shown on phones. */
  shopMode?: ShoppingMode;
}

/** `ContextSelector` with its data, for headers that pass no props. */
export const HeaderContextSelector = observer(function HeaderContextSelector(props: HeaderContextSelectorProps) {
  const { className, shopMode } = props;
  const services = useServices();
  const { auth, cartService, utilService } = services;
  const isMobile = useIsMobile();
  const timeslot = useReservationTimeslotContent();
  // Any link of this chain may be missing, for instance before a user is loaded. No logo address
  // is then looked up, and `ContextSelector` leaves out the image.
  const banner = auth.user?.store?.store_banner?.key;
  return (
    <div className={className}>
      {isMobile ? (
        <MobileContextSelector shopMode={shopMode} />
      ) : (
        <ContextSelector
          onContextButtonClick={(button) => openSelectorStage(services, button)}
          reservationTimeslotButtonContent={timeslot}
          bannerImageUrl={(banner && utilService.getLogoFromBannerSlug(banner)) || undefined}
          isDisabled={Boolean(cartService.cart?.order)}
        />
      )}
    </div>
  );
});

/** Shows the shopping mode, or the retailer's logo if there is neither pickup nor delivery. */
const MobileContextSelector = observer(function MobileContextSelector({
  shopMode,
}: Pick<HeaderContextSelectorProps, 'shopMode'>) {
  // The two forms are locked differently: the desktop buttons by an order in the cart, this one by
  // a flag on `rootScope`.
  const services = useServices();
  const { config, rootScope } = services;
  const { delivery, pickup } = config.shoppingSelector;
  // One existing mode is enough to keep the button. The logo appears only if both are absent, and
  // has a second image to fall back on.
  if (!pickup.exists && !delivery.exists)
    return (
      <Image
        eager
        src={retailerImage('images/header-logo-light')}
        fallback={retailerImage('images/footer-logo')}
        alt={texts.aria.headerLogoAlt}
      />
    );
  // Without `shopMode` the in-store entry supplies the label. The label takes the short title,
  // then the full title, then the bare mode name, so an entry without titles still gives text if
  // `shopMode` is set.
  const mode = config.shoppingSelector[shopMode ?? 'instore'];
  return (
    <Button
      variant="plain"
      fullWidth
      iconAfter="icon-chevron-down"
      disabled={rootScope.modifyingTrelliscoOrder}
      onClick={() => openMobileContextSelector(services)}
    >
      {mode?.shortTitle || mode?.title || shopMode}
    </Button>
  );
});
