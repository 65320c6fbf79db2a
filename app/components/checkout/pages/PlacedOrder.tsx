/*
 * Renders the confirmation as a header, an optional reminder of a second cart, cards with the
 * order's facts and an optional image. The order and the confirmation object come from the parent
 * and are passed on to the header and the reminder, which pick what they need. As long as a second
 * cart remains, neither of the buttons for continuing to shop is shown; otherwise mobile has it at
 * the bottom and desktop in the header.
 */
import { observer } from 'mobx-react-lite';
import { cityLine } from '../../../shared/filters/addresses';
import { telephone } from '../../../shared/filters/text';
import { getImageUrl } from '../../../shared/images/assets';
import { Alert } from '../../../shared/kit/Alert';
import { Button, ButtonLink } from '../../../shared/kit/Button';
import { Card } from '../../../shared/kit/Card';
import { formatCurrency } from '../../../shared/kit/currency';
import { FontIcon } from '../../../shared/kit/Icon';
import { Markup } from '../../../shared/markup/Markup';
import type { Placement } from '../../../shared/records/placement';
import { StateLink } from '../../../shell/StateLink';
import { useServices } from '../../../shell/services';
import { contentAlt } from '../../content/placements/contentAlt';
import { StoresMap } from '../../context/stores/map/StoresMap';
import { isSiteHeaderShown } from '../../nav/frame/isSiteHeaderShown';
import type { ConfirmationProps } from './ConfirmationPage';
import { texts } from './texts';

/**
 * Initial zoom of the map with the pickup store.
 */
const ZOOM = 12;

/** Confirmation page of the new checkout. */
export const PlacedOrder = observer(function PlacedOrder({ order, confirmation }: ConfirmationProps) {
  const { config, eComLightService } = useServices();
  // These values are derived from the order by the hook of the parent, so they do not follow later
  // changes of the shopping mode.
  const { isMobile, isPickup, place, placement, remainingCartType, time } = confirmation;
  const { address1, address2, address3 } = place.address;
  // On mobile the empty object leaves phone_number undefined, so the number is dropped from the
  // address line.
  const { phone_number } = isMobile ? {} : place.address;
  // For deliveries the street is already the title.
  const street = isPickup && address1;
  // Missing parts stay in the list as false, undefined or empty text and are filtered out before
  // joining. A delivery with only address2 "Apt 4" and a city thus reads "Apt 4, " and the city
  // line, without stray commas.
  const lines = [street, address2, address3, cityLine(place.address), phone_number && telephone(phone_number)];
  // The shopping mode may have changed since: it is restored after the edit of an order.
  const mode = isPickup ? 'pickup' : 'delivery';
  // Catering instructions take precedence over those for pickup or delivery. A mode without an
  // entry gives undefined, which hides the paragraph below.
  const instructions = config.orderInstructions[eComLightService.inEComLightMode ? 'catering' : mode];
  const { store } = order;
  return (
    <>
      <ConfirmationHeader {...{ order, confirmation }} />
      {remainingCartType && <RemainingCart {...{ order, confirmation }} />}
      <div className="placed-order-facts">
        <Card>
          <h2>
            <FontIcon className="icon-cart" /> {texts.orderDetails}
          </h2>
          <dl>
            <dt>{texts.order}</dt>
            <dd id="confirmation-order-id">#{order.id}</dd>
            <dt>{texts.total}</dt>
            <dd id="confirmation-order-total">{formatCurrency(order.estimated_totals?.total ?? 0)}</dd>
          </dl>
          <StateLink to="main.account.orderHistory.order" params={{ id: order.id }}>
            {texts.viewDetails}
          </StateLink>
          <h2>
            <FontIcon className="icon-clock" /> {texts.schedule}
          </h2>
          <p>{time}</p>
        </Card>
        <Card>
          <h2>
            <FontIcon className="icon-pin" /> {isPickup ? texts.pickupStore : texts.deliveryAddress}
          </h2>
          <p>
            <strong>{place.title}</strong>
            <br />
            {lines.filter(Boolean).join(', ')}
          </p>
          {isPickup && store && (
            <StoresMap
              mapId={isMobile ? 'confirmation-new-map-mobile' : 'confirmation-new-map'}
              initialZoom={ZOOM}
              stores={[store]}
              selectedStore={store}
              currentLocation={store.location}
              onStoreSelect={() => {}}
            />
          )}
          {instructions?.enabled && (
            <p>
              <strong>{instructions.title}:</strong> <Markup html={instructions.content} />
            </p>
          )}
        </Card>
      </div>
      {placement && <PlacementImage placement={placement} />}
      {isMobile && !remainingCartType && (
        <ButtonLink id="new-checkout-continue-shopping" to="main.shop.categories" fullWidth>
          {texts.continueShopping}
        </ButtonLink>
      )}
    </>
  );
});

/**
 * Heading and messages for the placed order. A cancelled order gets neither the checkmark nor the
 * success messages, and the close button appears only on mobile and only if the site header is
 * shown.
 */
const ConfirmationHeader = observer(function ConfirmationHeader({ order, confirmation }: ConfirmationProps) {
  const services = useServices();
  const { isCancelled, isMobile, headingOverride, remainingCartType, time } = confirmation;
  // Every type other than delivery gets the pickup wording, including catering_pickup. The text is
  // followed by the time in the heading unless headingOverride replaces both.
  const success = order.fulfillment_type === 'delivery' ? texts.orderSuccessDelivery : texts.orderSuccessPickup;
  return (
    <header className="placed-order-top">
      {isMobile && isSiteHeaderShown(services) && (
        <ButtonLink variant="plain" round iconBefore="icon-close" aria-label={texts.close} to="main.shop.categories" />
      )}
      {isMobile && <img src={getImageUrl('images/header-logo.svg')} alt={texts.clientName} height="28" />}
      <h1>
        {!isCancelled && <FontIcon className="icon-checkmark" />}
        {headingOverride || `${success} ${time}`}
      </h1>
      {!isCancelled && (
        <>
          <Markup html={texts.globalOrderSuccessMessage} />
          <p className="confirmation-message">{order.store_order_message || texts.orderSuccessSubtitle}</p>
        </>
      )}
      {!isMobile && !remainingCartType && <ButtonLink to="main.shop.categories">{texts.continueShopping}</ButtonLink>}
    </header>
  );
});

/** Reminds the shopper of a second cart of another type. */
const RemainingCart = observer(function RemainingCart({ confirmation }: ConfirmationProps) {
  const { cartService, lang } = useServices();
  // PlacedOrder renders this only when a type is set, so the default merely gives type a definite
  // value for the lookup and the count below.
  const { openRemainingCart, remainingCartType: type = 'grocery' } = confirmation;
  // The same readable name goes into the title, the message and the button, while countItems needs
  // the raw type.
  const cartType = texts.cartTypes[type];
  return (
    <Alert type="warn-light">
      <h2>{lang.templateAsString(texts.remainingCartMessageTitle, { cartType })}</h2>
      <p>{lang.templateAsString(texts.remainingCartMessage, { cartSize: cartService.countItems(type), cartType })}</p>
      <Button onClick={openRemainingCart}>{lang.templateAsString(texts.remainingCartCTALabel, { cartType })}</Button>
    </Alert>
  );
});

/**
 * A button rather than a link, because the placements service decides what a click does. The
 * second argument tells it where the image was shown.
 */
const PlacementImage = observer(function PlacementImage({ placement }: { placement: Placement }) {
  const { placementsService, transformImageUrl } = useServices();
  // A placement without media falls back to an empty object, so image is undefined and nothing is
  // rendered. If alt_text is empty, the alternative text is derived from the placement.
  const { image, alt_text } = placement.media ?? {};
  if (!image) return null;
  return (
    <button
      type="button"
      className="placed-order-placement"
      onClick={() => placementsService.handleImagePlacementClick(placement, 'order confirmation')}
    >
      <img src={transformImageUrl(image)} alt={alt_text || contentAlt(placement)} />
    </button>
  );
});
