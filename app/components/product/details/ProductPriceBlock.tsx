/*
 * Renders what a product costs and how it can be bought: extra fields, a message, prices,
 * promotion ribbons, the loyalty note and the cart controls or an out-of-stock notice.
 * `ProductPriceBlock` derives the price flags once and hands them to `Promotions`, so that ribbons
 * and prices agree. A product priced by its options shows no prices here, and a product with
 * options gets no cart controls here. `LoyaltyNote` takes over the end date when a loyalty price
 * applies.
 */
import { observer } from 'mobx-react-lite';
import { canUseEbt, hasLoyaltyCard } from '../../../platform/session/eligibility';
import { linebreaks } from '../../../shared/filters/text';
import { Alert } from '../../../shared/kit/Alert';
import { FontIcon } from '../../../shared/kit/Icon';
import { Markup } from '../../../shared/markup/Markup';
import { useServices } from '../../../shell/services';
import { OrderAddOnControls } from '../../cart/addOn/OrderAddOnControls';
import { AddToCart } from '../../cart/controls/AddToCart';
import { formatPromoEndDate } from '../cell/cellBadges';
import { ProductPrices } from '../prices/ProductPrices';
import { isPricedByOptions } from '../record/cellHelpers';
import { isProductAvailable } from '../record/products';
import { getExtraFields } from './formatProductDetails';
import type { LoadedProductProps } from './ProductDetails';
import { texts } from './texts';

/** Prices, promotions and the cart button. */
export const ProductPriceBlock = observer(function ProductPriceBlock(props: LoadedProductProps) {
  const { product, isAddOn, isModal, location } = props;
  const { auth, config, lang, mobileService } = useServices();

  const { ext_data, message_code, product_config, sale_end_date, sale_price } = product;
  // Pairs of key and value from `ext_data`, without the keys that have their own place: the cart
  // limit is shown further down and the reference code in `ProductInfo`. Without `ext_data` the
  // list is empty and the table is left out.
  const extraFields = getExtraFields(product);
  // For a product with priced options, `ConfigurableProduct` shows the total.
  const hasPrices = !isPricedByOptions(product_config);
  // Needs both the config switch and a price other than 0. The flag decides the ribbon, the note
  // and which end date is shown.
  const hasLoyaltyPrice = config.enableLoyaltyPricing && Boolean(product.loyalty_price);
  // A loyalty price suppresses the sale date, since `LoyaltyNote` states its own. The conditional
  // also turns a sale price of 0 into `undefined`; with a bare `&&` chain the 0 would reach the
  // JSX, where React prints it as text.
  const saleEnd = sale_price && !hasLoyaltyPrice ? formatPromoEndDate(sale_end_date, config) : undefined;
  // With the `instore` intent a product can be bought even when it does not count as available.
  const canBuy = isProductAvailable(product, config) || auth.user?.context?.intent === 'instore';
  const limit = ext_data?.max_in_cart;

  // The limit uses a conditional with `null` for the same reason as the sale date: `limit && ...`
  // would print a limit of 0. The limit line also appears for products with options, although
  // their cart control is rendered elsewhere.
  return (
    <div className="product-view-price">
      {extraFields.length > 0 && (
        <table>
          <tbody>
            {extraFields.map(([key, value]) => (
              <tr key={key}>
                <th scope="row">{key === 'CRV' ? texts.crvTitle : key}:</th>
                <td>{String(value)}</td>
              </tr>
            ))}
          </tbody>
        </table>
      )}
      {message_code && (
        <Alert type="warning">
          <Markup html={linebreaks(message_code)} />
        </Alert>
      )}
      {hasPrices && (
        <ProductPrices product={product} loyaltyIcon={false} nonLoyaltySuffix={texts.regularPrice} showUom />
      )}
      <p className="product-view-promotions">
        <Promotions {...props} hasPrices={hasPrices} hasLoyaltyPrice={hasLoyaltyPrice} />
        {saleEnd && hasPrices && lang.templateAsString(texts.saleEndDate, { endDate: saleEnd })}
      </p>
      {hasLoyaltyPrice && <LoyaltyNote {...props} />}
      {canBuy ? (
        <>
          {!product_config?.options?.length &&
            (isAddOn ? (
              <OrderAddOnControls product={product} />
            ) : (
              <AddToCart
                product={product}
                location={location}
                isModal={isModal}
                useReact
                color="highlight"
                reactStyles={{ root: { width: mobileService.isMobile ? 'calc(100% - 40px)' : 230 } }}
              />
            ))}
          {limit ? (
            <p className="product-view-limit">
              <FontIcon className="icon-warning" /> {lang.templateAsString(texts.limitPerOrder, { limit })}
            </p>
          ) : null}
        </>
      ) : (
        <div className="product-view-out-of-stock">
          <strong>{texts.outOfStock}</strong>
          <p>{texts.outOfStockDescription}</p>
        </div>
      )}
    </div>
  );
});

/**
 * The flags are computed by the parent, so that the ribbons follow the same decision as the
 * prices.
 */
interface PromotionsProps extends LoadedProductProps {
  hasPrices: boolean;
  hasLoyaltyPrice: boolean;
}

/** EBT and promotion ribbons. */
const Promotions = observer(function Promotions({ product, hasPrices, hasLoyaltyPrice }: PromotionsProps) {
  const services = useServices();
  const { ebt, loyaltyPricing } = texts;
  const hasCard = hasLoyaltyCard(services);
  // This class matters only when a loyalty price applies; otherwise the ribbon uses `sale`.
  const state = hasCard ? 'loyalty-price' : 'loyalty-required';
  // The EBT ribbon does not depend on `hasPrices`, the promotion ribbon does. For a promo tag "2
  // for $5" there are three outcomes: without a loyalty price it is shown as `sale`; with a
  // loyalty price and a card it is shown as `loyalty-price`; with a loyalty price but no card the
  // general loyalty text replaces it, as `loyalty-required`.
  return (
    <>
      {product.usa_snap_eligible && canUseEbt(services) && <span className="cell-ribbon ebt">{ebt.EBT}</span>}
      {product.promo_tag && hasPrices && (
        <span className={`cell-ribbon ${hasLoyaltyPrice ? state : 'sale'}`}>
          {hasLoyaltyPrice && !hasCard ? loyaltyPricing.tag : product.promo_tag}
        </span>
      )}
    </>
  );
});

/**
 * Explains the loyalty price in one of four texts, chosen by whether the shopper has a card and
 * whether there is an end date to show.
 */
const LoyaltyNote = observer(function LoyaltyNote({ product }: LoadedProductProps) {
  const services = useServices();
  const { config, lang } = services;
  const { description, descriptionNoDate, descriptionNonMember, descriptionNonMemberNoDate } = texts.loyaltyPricing;
  const hasCard = hasLoyaltyCard(services);
  // An empty result selects the texts without a date, so the `{ date }` parameter is never filled
  // with nothing.
  const date = formatPromoEndDate(product.loyalty_end_date, config);
  return (
    <p className="product-view-loyalty">
      <FontIcon className="icon-loyalty-badge" />{' '}
      {date
        ? lang.templateAsString(hasCard ? description : descriptionNonMember, { date })
        : hasCard
          ? descriptionNoDate
          : descriptionNonMemberNoDate}
    </p>
  );
});
