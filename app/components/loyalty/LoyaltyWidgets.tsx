import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect } from 'react';
import { apiDate } from '../../shared/filters/dates';
import { Alert } from '../../shared/kit/Alert';
import { Button } from '../../shared/kit/Button';
import { formatCurrency } from '../../shared/kit/currency';
import { FontIcon } from '../../shared/kit/Icon';
import { type SlotStyles, useSlotStyles } from '../../shared/kit/useSlotStyles';
import { Markup } from '../../shared/markup/Markup';
import type { Decimal } from '../../shared/records/money';
import type { StoreProduct } from '../../shared/records/product';
import { type Services, useServices } from '../../shell/services';
import { texts as offerTexts } from '../offers/texts';
import './LoyaltyWidgets.css';
import { texts as loyaltyTexts } from './texts';
import { texts } from './widgetTexts';

const LOYALTY_STATE = 'main.account.loyalty';

/**
 * Returns how the shopper can get a loyalty card: "join" for guests and external accounts, otherwise by entering a card
 * "number". `undefined` if neither is possible.
 */
export function getEnrollmentMethod({ auth, config, registrationService }: Services) {
  if (auth.user?.status === 'trial' || registrationService.hasOptionalAuthService()) return 'join';
  return config.loyalty.disableAddCard ? undefined : 'number';
}

/** Returns the label of the button that calls `enroll`. Only guests are asked to log in. */
function getEnrollmentLabel(services: Services, guestLabel: string) {
  if (services.auth.user?.status === 'trial') return guestLabel;
  return getEnrollmentMethod(services) === 'join' ? loyaltyTexts.getStarted : offerTexts.addLoyaltyCard;
}

async function enroll(services: Services) {
  const { registrationService, router, userService } = services;
  const isJoining = getEnrollmentMethod(services) === 'join';
  if (isJoining) {
    // The storefront's own login dialog has no loyalty view.
    await registrationService.open(registrationService.hasOptionalAuthService() ? 'loyalty' : 'login');
    await userService.fetchLoyaltyCards().catch(() => {});
  }
  // The loyalty page shows the new card instead of the invitation. Other pages stay open, such as the cart.
  if (!isJoining || router.stateService.is(LOYALTY_STATE))
    await router.stateService.go(LOYALTY_STATE, {}, { reload: LOYALTY_STATE });
}

/** Shows the savings with a loyalty card and a button to get one. */
export const LoyaltyPlacement = observer(function LoyaltyPlacement({ savings }: { savings?: Decimal | number }) {
  const services = useServices();
  if (!getEnrollmentMethod(services)) return null;
  const isGuest = services.auth.user?.status === 'trial';
  const saved = Number(savings) > 0 ? formatCurrency(Number(savings)) : '';
  return (
    <section className="loyalty-placement">
      <strong>
        <FontIcon className="icon-loyalty-badge" />{' '}
        {services.lang.templateAsString(texts.loyaltySavings, { savings: saved })}
      </strong>
      {isGuest && <p>{texts.loyaltySubtitle}</p>}
      <Button size="small" onClick={() => void enroll(services).catch(() => {})}>
        {getEnrollmentLabel(services, texts.loyaltyJoinNow)}
      </Button>
    </section>
  );
});

/** Invites shoppers without a card to the loyalty program. */
export const LoyaltyOptInPlacement = observer(function LoyaltyOptInPlacement({ isInfoBox }: { isInfoBox?: boolean }) {
  const services = useServices();
  const { auth, userService } = services;
  const isGuest = auth.user?.status === 'trial';
  useEffect(() => {
    userService.getLoyaltyCards().catch(() => {});
  }, [userService]);
  if (!getEnrollmentMethod(services) || (!isGuest && userService.loyaltyCards.length)) return null;

  const invitation: ReactNode = (
    <div className="loyalty-opt-in">
      <div>
        <strong>{texts.loyaltyOptInHeader}</strong>
        {isGuest && <p>{texts.loyaltyOptInDescription}</p>}
      </div>
      <Button size="small" onClick={() => void enroll(services).catch(() => {})}>
        {getEnrollmentLabel(services, texts.loyaltyOptInCta)}
      </Button>
    </div>
  );
  return isInfoBox ? (
    <Alert icon="icon-warning" noticeClass="loyalty-opt-in-notice">
      {invitation}
    </Alert>
  ) : (
    invitation
  );
});

interface CartRewardsTileProps {
  titleText: string;
  value: string;
  /** Markup. */
  content: string;
  styles?: SlotStyles<'root' | 'value'>;
}

/** Balance that reduces the total of a cart or order. */
export function CartRewardsTile({ titleText, value, content, styles }: CartRewardsTileProps) {
  const slots = useSlotStyles('CartRewardsTile', styles);
  return (
    <div className="cart-rewards-tile" style={slots.root}>
      <p>
        {titleText}: <span style={slots.value}>{value}</span>
      </p>
      <small>
        <Markup html={content} />
      </small>
    </div>
  );
}

/** Balance of the loyalty card, if the retailer shows it in the cart. */
export const CartLoyaltyBalance = observer(function CartLoyaltyBalance(props: Pick<CartRewardsTileProps, 'styles'>) {
  const { config, lang, userService } = useServices();
  const { points_balance: loyaltyPoints } = userService.getLoyaltyCard() || {};
  const isShown = config.hasLoyalty && config.showLoyaltyBalanceInCart && userService.loyaltyCards.length > 0;
  if (!isShown || typeof loyaltyPoints !== 'number') return null;
  return (
    <CartRewardsTile
      {...props}
      titleText={texts.loyaltyCartTitle}
      value={lang.templateAsString(texts.loyaltyPointsDisplayFormat, { loyaltyPoints })}
      content={texts.loyaltyCartMessage}
    />
  );
});

/** Points earned with a product. */
export const ProductPoints = observer(function ProductPoints({ product }: { product: Pick<StoreProduct, 'offers'> }) {
  const { config, lang } = useServices();
  const { points, end_date } = product.offers?.find((offer) => offer.points) ?? {};
  if (!config.hasLoyaltyPoints || !points) return null;
  const endDate = end_date && apiDate(end_date, 'MMM D');
  return (
    <p className="product-points">
      <FontIcon className="icon-rewards" /> {points} {texts.points}
      {endDate && <small>{lang.templateAsString(texts.saleEndDate, { endDate })}</small>}
    </p>
  );
});
