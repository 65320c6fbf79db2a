/*
 * Keeps the next step within reach on small screens. Depending on the intent, the bar offers
 * either the checkout with its total or the totals and a button for ordering online. Optional
 * tiles above them open the dialogs for context and timeslot. The bar shares
 * `isSubstitutionNotesOpen` with the notes editor and gives way while that flag is set.
 */
import { observer } from 'mobx-react-lite';
import { BannerImage } from '../../../shared/display/banners';
import { formatCurrency } from '../../../shared/kit/currency';
import { useServices } from '../../../shell/services';
import { OrderOnlineButton } from '../../lists/review/ReviewTools';
import { reservationScheduleToString } from '../core/reservationLabel';
import { MinimumNotice } from '../money/MinimumNotice';
import { ContinueButton } from './ContinueButton';
import './FulfillmentList.css';
import { texts } from './texts';

/** Phone layout: a bar at the bottom of the screen. */
export const MobileFulfillment = observer(function MobileFulfillment() {
  const { auth, cartService, config } = useServices();
  const isInStoreList = auth.intent.inStore();
  // Used by both variants: in the label of the continue button and as the estimated total of an
  // in-store list. A missing total is shown as zero.
  const total = formatCurrency(cartService.getCartTotalForCurrentType() ?? 0);
  // The "Done" button of `NotesEditor` clears this flag, and `observer` then brings the bar back.
  if (cartService.isSubstitutionNotesOpen) return null;
  // An empty cart gets no continue button. An in-store list gets its totals only if
  // `canOrderOnline()` agrees, so the bar may contain just the tiles or nothing at all.
  return (
    <div className="fulfillment-bar">
      {config.newCheckoutFlow.cartReviewPage.enableContextSelectionOnMobile && <ContextTiles />}
      {!isInStoreList && cartService.getItems().length > 0 && (
        <>
          <MinimumNotice />
          <ContinueButton analyticsValue="cart bottom continue button" label={`${texts.goToCheckout} - ${total}`} />
        </>
      )}
      {isInStoreList && cartService.canOrderOnline() && (
        <>
          <dl>
            <dt>{texts.estTotal}</dt>
            <dd>{total}</dd>
            <dt>{texts.savings}</dt>
            <dd>{formatCurrency(cartService.cart?.discount_total ?? 0)}</dd>
          </dl>
          <OrderOnlineButton analyticsName="list top order online button" />
        </>
      )}
    </div>
  );
});

/** Buttons with the current store or zip code and the timeslot. */
const ContextTiles = observer(function ContextTiles() {
  const services = useServices();
  const { auth, config, reservationService, rootScope, shoppingContextService, shoppingSelectorService } = services;
  const { name, store_banner: banner } = auth.user?.store ?? {};
  // For deliveries, the tile shows this code in place of the store name.
  const { deliveryPostalCode } = auth.getContext();
  // `||` also replaces an empty store name. The fallback applies only outside of delivery, so a
  // delivery without a postal code shows no place.
  const place = auth.intent.delivery() ? deliveryPostalCode : name || texts.selectAStore;
  // `modifyingTrelliscoOrder` locks the mode and place but not the timeslot. In-store shopping has
  // no timeslot, so its tile is left out. `previewTimeslot` changes just the heading of that tile,
  // and the schedule below is taken from `displayReservation` in either case.
  return (
    <div className="fulfillment-tiles">
      <button
        type="button"
        disabled={rootScope.modifyingTrelliscoOrder}
        onClick={() => void shoppingSelectorService.open('shoppingContext')}
      >
        {shoppingContextService.getShoppingModeTitle() ?? texts.pleaseSelect}
        <strong>
          {config.multipleBanners.enabled && banner && <BannerImage bannerSlug={banner.key} />} {place}
        </strong>
      </button>
      {!auth.intent.inStore() && (
        <button type="button" onClick={() => void shoppingSelectorService.open('timeslot')}>
          {reservationService.previewTimeslot ? texts.timeslotAvailable : texts.yourTimeslot}
          <strong>{reservationScheduleToString(services, reservationService.displayReservation)}</strong>
        </button>
      )}
    </div>
  );
});
