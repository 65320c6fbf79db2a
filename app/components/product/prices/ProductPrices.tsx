import { observer } from 'mobx-react-lite';
import { hasLoyaltyCard } from '../../../platform/session/eligibility';
import { useServices } from '../../../shell/services';
import { ProductPrice, type ProductPriceProps } from './ProductPrice';
import { texts } from './texts';

export interface ProductPricesProps
  extends Pick<
    ProductPriceProps,
    'product' | 'unitPrice' | 'showUom' | 'showEbtLabel' | 'loyaltyIcon' | 'inline' | 'label' | 'styles'
  > {
  /** Shown after the regular price if the shopper has no loyalty card. */
  nonLoyaltySuffix?: string;
}

/** `ProductPrice` with the shopper's loyalty card and the configuration of the shop. */
export const ProductPrices = observer(function ProductPrices({ nonLoyaltySuffix, ...price }: ProductPricesProps) {
  const services = useServices();
  const { config } = services;
  return (
    <div className="product-prices">
      <ProductPrice
        {...price}
        loyaltyPricingEnabled={config.enableLoyaltyPricing && Boolean(price.product.loyalty_price)}
        hasLoyaltyCard={hasLoyaltyCard(services)}
        i18n={{
          loyaltyTooltip: texts.loyaltyPricing.priceTooltip,
          loyaltyBaseSuffix: nonLoyaltySuffix ?? texts.or,
        }}
      />
    </div>
  );
});
