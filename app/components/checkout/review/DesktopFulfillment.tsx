import { observer } from 'mobx-react-lite';
import { type ReactNode, useState } from 'react';
import { BannerImage } from '../../../shared/display/banners';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { Button, ButtonLink } from '../../../shared/kit/Button';
import { Card } from '../../../shared/kit/Card';
import { formatCurrency } from '../../../shared/kit/currency';
import { toCents } from '../../../shared/records/money';
import type { UserAddress } from '../../../shared/records/user';
import { useServices } from '../../../shell/services';
import { useCartReview } from '../../cart/core/cartReview';
import { CartLoyaltyBalance } from '../../loyalty/LoyaltyWidgets';
import { CartTotalLabel } from '../../nav/menu/labels';
import { reservationScheduleToString } from '../core/reservationLabel';
import { MinimumNotice } from '../money/PlaceOrderButton';
import { PromoCodeService } from '../promoCodes/promoCodeService';
import { DeliveryZipCode } from '../steps/DeliveryZipCode';
import { ContinueButton } from './ContinueButton';
import './FulfillmentList.css';
import { LoyaltyInvitation } from './LoyaltyInvitation';
import { OrderNote } from './OrderNote';
import { Rewards } from './Rewards';
import { texts } from './texts';

interface RowProps {
  label: ReactNode;
  /** What it is now. */
  children?: ReactNode;
  /** What changes it. */
  action?: ReactNode;
}

const Row = ({ label, children, action }: RowProps) => (
  <div className="fulfillment-row">
    <dt>{label}</dt>
    {children && <dd>{children}</dd>}
    {action && <dd className="fulfillment-action">{action}</dd>}
  </div>
);

const Amount = ({ label, children, note }: { label: ReactNode; children: ReactNode; note?: string }) => (
  <div className="fulfillment-amount">
    <dt>
      {label}
      {note && <small>{note}</small>}
    </dt>
    <dd>{children}</dd>
  </div>
);

/** On desktop computers: a table beside the lines. */
export const DesktopFulfillment = observer(function DesktopFulfillment(props: { deliveryAddress: UserAddress }) {
  const { auth, cartService, config, lang } = useServices();
  const review = useCartReview();
  const isForStore = auth.intent.inStore();
  const hasItems = cartService.getItems().length > 0;
  const subtotal = formatCurrency(cartService.cart?.product_total ?? 0);
  return (
    <Card className="fulfillment-list">
      <dl>
        <Place {...props} />
        {!isForStore && (
          <>
            <TimeRow />
            {config.enableOrderNotes && <NoteRow />}
            {config.enablePromoCodes.checkout && <CodesRow />}
          </>
        )}
      </dl>
      <Rewards review={review} />
      <dl>
        <Discounts />
        <Amount label={texts.estimatedSubTotal} note={texts.excludesTaxesAndFees}>
          <CartTotalLabel labelId="fulfillment-estimated-total-label" />
        </Amount>
      </dl>
      <LoyaltyInvitation />
      <CartLoyaltyBalance />
      {!isForStore && hasItems && (
        <>
          <MinimumNotice />
          <ContinueButton
            analyticsValue="cart bottom continue button"
            label={lang.templateAsString(texts.checkout, { subtotal })}
          />
        </>
      )}
      {isForStore && <OrderOnline />}
      <ButtonLink variant="link" to={config.continueShoppingRedirect.desktop}>
        {texts.continueShopping}
      </ButtonLink>
    </Card>
  );
});

/** The way of shopping, and where the goods come from or go to. */
const Place = observer(function Place({ deliveryAddress }: { deliveryAddress: UserAddress }) {
  const { auth, config, modalOptions, rootScope, shoppingContextService, shoppingSelectorService } = useServices();
  const { delivery, pickup } = config.shoppingSelector;
  const { address, name, store_banner: banner } = auth.user?.store ?? {};
  const isFixed = rootScope.modifyingTrelliscoOrder;
  const canChange = delivery.exists || pickup.exists;
  const options = { showBackButton: false };
  const change = (label: string, open: () => void) => (
    <Button variant="link" aria-label={label} disabled={isFixed} onClick={open}>
      {texts.change}
    </Button>
  );
  const { address1, postal_code } = deliveryAddress;
  const hasBanners = config.multipleBanners.enabled;
  const logo = hasBanners && banner && <BannerImage bannerSlug={banner.key} />;

  function handleChangeStoreClick() {
    modalOptions.reset().setOptions(options);
    void shoppingSelectorService.open('storeSelector');
  }

  return (
    <>
      <Row
        label={<strong>{shoppingContextService.getShoppingModeTitle() ?? texts.pleaseSelect}</strong>}
        action={
          canChange && change(texts.changeShoppingMode, () => void shoppingSelectorService.open('shoppingContext'))
        }
      />
      {auth.intent.delivery() ? (
        <>
          <Row
            label={texts.deliverTo}
            action={
              <DeliveryZipCode
                zipCode={postal_code}
                onClick={() => void shoppingSelectorService.open('storeSelector', '', options)}
              />
            }
          >
            {[address1, postal_code].filter(Boolean).join(', ')}
          </Row>
          {hasBanners && (
            <Row
              label={texts.from}
              action={change(texts.changeShoppingMode, () => void shoppingSelectorService.open('bannerSelector'))}
            >
              {logo} {banner?.name}
            </Row>
          )}
        </>
      ) : (
        <Row
          label={[auth.intent.pickup() && texts.pickup, texts.store].filter(Boolean).join(' ')}
          action={canChange && change(texts.changeStore, handleChangeStoreClick)}
        >
          {logo} {name || texts.selectAStore}
          <br />
          {address?.address1}
        </Row>
      )}
    </>
  );
});

const TimeRow = observer(function TimeRow() {
  const services = useServices();
  const { auth, config, reservationService, shoppingSelectorService } = services;
  const mode = auth.getCurrentShoppingMode();
  const isChosenLater = mode && config.shoppingContextProcess[mode]?.timeslotSelectionAtCheckoutOnly;
  const { displayReservation: entry, reservation } = reservationService;
  const title = auth.intent.pickup() ? texts.pickupTime : texts.deliveryTime;
  const open = () =>
    void shoppingSelectorService.open('timeslot', '', { showBackButton: false, showTimeslotSelectLaterLink: false });
  return (
    <Row
      label={isChosenLater ? texts.timeslotAvailable : title}
      action={
        <Button variant="link" aria-label={reservation ? undefined : texts.changeTimeslot} onClick={open}>
          {!reservation ? texts.reserve : isChosenLater ? texts.timeslotView : texts.change}
        </Button>
      }
    >
      {entry && reservationScheduleToString(services, entry)}
    </Row>
  );
});

/** The first press opens the note, the second one saves it. */
const NoteRow = observer(function NoteRow() {
  const { cartService } = useServices();
  const review = useCartReview();
  const [orderNotesEditing, setEditing] = useState(false);
  return (
    <Row
      label={texts.orderNote}
      action={
        <Button variant="link" onClick={() => setEditing(!orderNotesEditing)}>
          {orderNotesEditing ? texts.save : texts.change}
        </Button>
      }
    >
      {orderNotesEditing ? (
        <OrderNote
          label={texts.addNote}
          hideLabel
          placeholder={texts.addNote}
          autoFocus
          onSave={(note) => void review.modifyNote(note)}
        />
      ) : (
        cartService.fields?.comment
      )}
    </Row>
  );
});

const CodesRow = observer(function CodesRow() {
  const { cartService, get } = useServices();
  const codes = cartService.fields?.promo_codes ?? [];
  return (
    <Row
      label={codes.length ? texts.promoCode : ''}
      action={
        <Button variant="link" onClick={() => void get(PromoCodeService).open({ disableOfferModal: true })}>
          {texts.addAPromoCode}
        </Button>
      }
    >
      {codes.join(', ')}
    </Row>
  );
});

const Discounts = observer(function Discounts() {
  const { cartService, config } = useServices();
  const { offer_total, points, promo_codes_total } = cartService.fields ?? {};
  const less = (amount?: string) => formatCurrency(0 - Number(amount ?? 0));
  return (
    <>
      {config.hasLoyaltyPoints && config.showPointsGained && (
        <Amount label={texts.pointsGained}>{points?.awarded ?? 0}</Amount>
      )}
      {config.enablePromoCodes.checkout && toCents(promo_codes_total) > 0 && (
        <Amount label={texts.promoCodeApplied}>{less(promo_codes_total)}</Amount>
      )}
      {(toCents(offer_total) > 0 || config.showZeroDiscount) && (
        <Amount label={texts.totalOfferDiscount}>{less(offer_total)}</Amount>
      )}
    </>
  );
});

/** From the list for the store to the checkout. */
export const OrderOnline = observer(function OrderOnline() {
  const { cartService, shoppingSelectorService } = useServices();
  const { click } = useAnalyticsProps();
  if (!cartService.canOrderOnline()) return null;
  return (
    <Button
      {...click('list top order online button', 'click')}
      onClick={() => void shoppingSelectorService.open('shoppingContext')}
    >
      {texts.orderOnline}
    </Button>
  );
});
