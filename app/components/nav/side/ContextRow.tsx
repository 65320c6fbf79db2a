/*
 * Shows the current shopping mode as a button in the side menu, with the store and time slot where
 * they apply. The mode selects the icon and the configured selector that a click opens. In-store
 * mode replaces the title with a greeting if one is configured.
 */
import { observer } from 'mobx-react-lite';
import { BannerImage } from '../../../shared/display/banners';
import { FontIcon } from '../../../shared/kit/Icon';
import type { ShoppingMode } from '../../../shared/records/user';
import { type Services, useServices } from '../../../shell/services';
import { useTimeslotLabel } from '../../context/timeslots/useTimeslotLabel';
import { texts } from './texts';

/** `opener`: key in `config.defaultSelectorService`. */
const MODES = {
  instore: { opener: 'mobileNavInstore', icon: 'icon-list' },
  pickup: { opener: 'mobileNavPickup', icon: 'icon-pickup' },
  delivery: { opener: 'mobileNavDelivery', icon: 'icon-delivery' },
  catering: { opener: 'mobileNavPickup', icon: 'icon-catering' },
} as const;

/** Shopping mode, store and time slot. Opens the shopping selector. */
export const ContextRow = observer(function ContextRow() {
  const services = useServices();
  const { auth, config, mobileNavService, rootScope, shoppingContextService, shoppingSelectorService } = services;
  const mode = shoppingContextService.getIntentFromContext();
  // Called before the early return, because React hooks must run in the same order on every
  // render.
  const timeslot = useTimeslotLabel(1);
  if (!mode) return null;
  const { opener, icon } = MODES[mode];
  const store = auth.user?.store;

  // Does not wait for the selector, so the menu starts to close while it opens.
  function change() {
    void shoppingSelectorService.open(config.defaultSelectorService[opener]);
    mobileNavService.hideSlideOutMenu();
  }

  // While an order is being modified the button is disabled, except in in-store mode. A store
  // banner replaces the icon if multiple banners are enabled.
  return (
    <button
      type="button"
      className="side-nav-context"
      disabled={mode !== 'instore' && rootScope.modifyingTrelliscoOrder}
      onClick={change}
    >
      {config.multipleBanners.enabled && store?.store_banner ? (
        <BannerImage bannerSlug={store.store_banner.key} />
      ) : (
        <FontIcon className={icon} />
      )}
      <span>
        <b>{mode === 'instore' ? instoreContextDetail(services) : config.shoppingSelector[mode].title}</b>
        {mode !== 'delivery' && (
          <small>
            {texts.atStore} {store?.name}
          </small>
        )}
        {mode !== 'instore' && shouldShowTimeslot(services, mode) && <small>{timeslot}</small>}
      </span>
      <FontIcon className="icon-chevron-right" />
    </button>
  );
});

/** Returns a configured greeting, or the title of the in-store mode. */
function instoreContextDetail({ auth, config, lang }: Services) {
  const greeting = lang.getValue('contextPersonalization.instore') as
    | { loggedIn?: string; loggedOut?: string }
    | undefined;
  const userName = auth.user?.first_name;
  if (!greeting) return config.shoppingSelector.instore.title;
  // Without a first name, the greeting for logged-out shoppers is used, even if a user is present.
  return userName ? lang.templateAsString(greeting.loggedIn, { userName }) : greeting.loggedOut;
}

/**
 * A displayed reservation is enough to show the time slot, even in a mode that skips time slots.
 */
const shouldShowTimeslot = ({ reservationService, timeslotService }: Services, mode: ShoppingMode) =>
  Boolean(reservationService.displayReservation) || !timeslotService.isSkipped(mode);
