/*
 * Shows the shopper's current choices as rows, with buttons that lead to the stage where a choice
 * is made. The values come from the account, the reservation and the configuration at render time,
 * and nothing is edited in place. The banner and timeslot buttons reset the modal options and then
 * set the frame's stage. The button for the store or address goes through changeStoreOrZipcode,
 * which may have to update the account first. The large button at the end leaves the dialog, by a
 * different frame method for business stores.
 */
import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect, useState } from 'react';
import { BannerImage } from '../../../shared/display/banners';
import { capitalize } from '../../../shared/filters/text';
import { Button } from '../../../shared/kit/Button';
import { FontIcon } from '../../../shared/kit/Icon';
import { SHOPPING_MODES } from '../../../shared/records/user';
import { type Services, useServices } from '../../../shell/services';
import { getMainLabel } from '../timeslots/timeslotLabels';
import { MODE_ICONS } from './SelectorHeader';
import type { SelectorFrame, StageProps } from './selectorFrame';
import type { SelectorStage } from './stages';
import './ConfirmationStage.css';
import { texts } from './texts';

/** Summary of shopping mode, store or address, and timeslot, each with a button to change it. */
export const ConfirmationStage = observer(function ConfirmationStage({ frame }: StageProps) {
  const services = useServices();
  const { auth, cartService, config, lang, rootScope, shoppingContextService, timeslotService } = services;
  const { aria } = texts;
  // Computed once, so the greeting doesn't change if the hour passes noon while the stage is open.
  // It is shown when the user has no first name.
  const [greeting] = useState(() => unifiedWelcomeMessage());
  const user = auth.user;
  const { intent } = auth.getContext();
  // Without an intent this is false, and the place row shows the store instead of an address.
  const isDelivery = intent === 'delivery';
  // Disables the buttons for mode, place and banner. The timeslot buttons don't receive it and
  // stay usable.
  const isLocked = rootScope.modifyingTrelliscoOrder;
  // The mode row gets a button only if there is something to switch to: two existing modes show
  // it, one doesn't.
  const availableModes = Object.values(SHOPPING_MODES).filter((mode) => config.shoppingSelector[mode].exists);
  // Undefined when no store is selected or its banner key isn't configured; the rows then leave
  // out the logo and the name.
  const banner = config.multipleBanners.banners.find(({ bannerSlug }) => bannerSlug === user?.store?.store_banner?.key);
  const hasBanners = config.multipleBanners.enabled;
  // A previewTimeslot turns the timeslot row's button from changing into viewing, and takes the
  // button from the banner row.
  const { displayReservation, previewTimeslot } = services.reservationService;
  const hasTimeslot = intent !== 'instore' && !timeslotService.areHidden;
  const icon = intent && MODE_ICONS[intent];

  // The header reads the visibility of its back and close buttons from the modal options, so these
  // are reset before the next stage is set.
  function change(stage: SelectorStage) {
    services.modalOptions.reset();
    frame.setShoppingSelectorStage(stage);
  }
  const button = (text: string, label: string, onClick: () => void, disabled = false) => (
    <Button variant="link" size="small" aria-label={label} disabled={disabled} onClick={onClick}>
      {text}
    </Button>
  );
  return (
    <section className="confirmation-stage">
      <h2>{user?.first_name ? lang.templateAsString(texts.greeting, { userName: user.first_name }) : greeting},</h2>
      <p>{texts.hereIsHowYoureCurrentlyShopping}</p>
      <dl>
        <Row
          label={icon && <FontIcon className={icon} label={texts.waysToShop} />}
          action={
            availableModes.length > 1 &&
            button(
              texts.change,
              aria.changeShoppingMode,
              () => frame.setShoppingSelectorStage('shoppingContext'),
              isLocked,
            )
          }
        >
          {capitalize(shoppingContextService.getShoppingModeTitle())}
        </Row>
        <Row
          label={capitalize(isDelivery ? texts.to : texts.atStore)}
          action={button(texts.change, texts.changeStore, () => void changeStoreOrZipcode(services, frame), isLocked)}
        >
          {isDelivery ? (
            <DeliveryPlace />
          ) : (
            <>
              {hasBanners && banner && <BannerImage bannerSlug={banner.bannerSlug} />}
              {user?.store?.name}
              {auth.getCurrentShoppingMode() === 'pickup' && !user?.store?.show_pickup && ` ${texts.noPickup}`}
            </>
          )}
        </Row>
        {hasBanners && isDelivery && (
          <Row
            label={texts.from}
            action={
              !previewTimeslot && button(texts.change, texts.changeBanner, () => change('bannerSelector'), isLocked)
            }
          >
            {banner && <BannerImage bannerSlug={banner.bannerSlug} />}
            {banner?.name}
          </Row>
        )}
        {hasTimeslot && (
          <Row
            label={previewTimeslot ? texts.timeslotAvailable : texts.on}
            action={
              previewTimeslot
                ? button(texts.timeslotView, texts.timeslotView, () => change('timeslot'))
                : button(texts.change, texts.changeTimeslot, () => change('timeslot'))
            }
          >
            {getMainLabel(displayReservation, { verboseLevel: 1, returnLabel: false }, services)}
          </Row>
        )}
      </dl>
      <Button
        id="shopping-selector-confirmation-dismiss"
        size="large"
        fullWidth
        onClick={() => (user?.store?.is_b2b ? frame.processModalCloseClick() : frame.dismiss())}
      >
        {cartService.cart?.items?.length ? texts.continueShopping : texts.startShopping}
      </Button>
    </section>
  );
});

/**
 * A false action, as from a condition that isn't met, leaves the last cell empty but keeps it in
 * place.
 */
function Row({ label, action, children }: { label: ReactNode; action: ReactNode; children: ReactNode }) {
  return (
    <div>
      <dt>{label}</dt>
      <dd>{children}</dd>
      <dd>{action}</dd>
    </div>
  );
}

/** Shows the address from the context, and its full record once the address book is loaded. */
const DeliveryPlace = observer(function DeliveryPlace() {
  const { addressList, auth } = useServices();
  const place = auth.getAddressFromContext();
  useEffect(() => {
    // Without an id there is no record to look up. A failed load is ignored, because the address
    // from the context can still be shown.
    if (place.id) addressList.getAddresses().catch(() => {});
  }, [addressList, place.id]);
  // Comes after the effect, since hooks must run in the same order on every render.
  if (!place.postal_code) return null;
  // Until the record is found by its id, the address from the context fills the same fields.
  const { first_name, last_name, address1, city, province, postal_code } =
    addressList.getAddressFromId(place.id) ?? place;
  // Missing parts are dropped before joining, so no stray spaces or commas remain. Springfield, IL
  // and 62701 give "Springfield, IL 62701"; without the city the line is "IL 62701".
  const name = [first_name, last_name].filter(Boolean).join(' ');
  const region = [city && `${city},`, province, postal_code].filter(Boolean).join(' ');
  return [name, address1, region].filter(Boolean).map((line) => <span key={line}>{line}</span>);
});

/**
 * Hours 4 to 11 are morning, 12 to 17 afternoon, and the rest evening. The evening wraps past
 * midnight: 3 fails both range checks and gives the evening text, as 18 does.
 */
export function unifiedWelcomeMessage(hour = new Date().getHours()) {
  if (hour >= 4 && hour < 12) return texts.goodMorning;
  return hour >= 12 && hour < 18 ? texts.goodAfternoon : texts.goodEvening;
}

/** Opens the store selection. Business customers are assigned to a store, which is cleared first. */
async function changeStoreOrZipcode(services: Services, frame: SelectorFrame) {
  const { auth, config, eComLightService, errorInspector, errorModalService, modalOptions, router } = services;
  modalOptions.reset();
  // A missing user or store also takes this branch, which changes the stage without updating the
  // account.
  if (!auth.user?.store?.is_b2b) {
    if (config.eComLight.enabled && eComLightService.inEComLightMode)
      services.shoppingContextService.setSelectedFulfillmentType('catering');
    frame.setShoppingSelectorStage('storeSelector');
    return;
  }
  try {
    // Awaited so that the stage changes only once the store is cleared. If the update fails, the
    // shopper stays on the confirmation.
    await auth.update({ store_id: null });
    frame.setShoppingSelectorStage('shoppingContext');
  } catch (failure) {
    // Keeps a second error dialog from opening for a failure that has already been shown.
    if (errorInspector.hasShown(failure)) return;
    const { backToHome, defaultErrorMessage, reload } = texts;
    // Escape keeps the page.
    const onDismiss = () => void router.stateService.go('main.home', {}, { reload: true });
    // Confirming reloads the page. The empty second handler keeps a rejected dialog promise from
    // becoming an unhandled rejection.
    errorModalService.open(defaultErrorMessage, reload, backToHome, undefined, { onDismiss }).then(
      () => window.location.reload(),
      () => {},
    );
  }
}
