/*
 * Turns the promotion and offer fields of a product into small labels with optional tooltips. The
 * promotion ribbon has a loyalty form, which depends on the shopper's card, and a plain sale form;
 * the offer ribbon is independent of both. Both kinds are drawn by the exported Ribbon.
 */
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { hasLoyaltyCard } from '../../../platform/session/eligibility';
import { Tooltip } from '../../../shared/kit/Tooltip';
import { VisuallyHidden } from '../../../shared/kit/VisuallyHidden';
import type { StoreProduct } from '../../../shared/records/product';
import { useServices } from '../../../shell/services';
import { formatPromoEndDate } from './cellBadges';
import { texts } from './texts';

/** Ribbons for a reduced price and for the product's offer. */
export const CellRibbons = observer(function CellRibbons({
  product,
  isFlat,
}: {
  product: StoreProduct;
  isFlat?: boolean;
}) {
  const services = useServices();
  const { config, lang, mobileService } = services;
  const { loyalty_end_date, loyalty_price, offer_title, promo_tag, sale_end_date } = product;
  const { loyaltyPricing, saleEndDate } = texts;
  const hasCard = hasLoyaltyCard(services);
  const canHover = !mobileService.isMobile;

  // Falsy without a date to show, which in turn disables the tooltip.
  function getEndText(date?: string) {
    const endDate = formatPromoEndDate(date, config);
    return endDate && lang.templateAsString(saleEndDate, { endDate });
  }

  function renderPromotion() {
    if (!promo_tag) return null;
    // The loyalty form needs both the setting and a loyalty price. Otherwise the tag is shown as
    // an ordinary sale.
    if (!config.enableLoyaltyPricing || !loyalty_price)
      return (
        <Ribbon className="sale" popover={canHover && getEndText(sale_end_date)}>
          {promo_tag}
        </Ribbon>
      );
    // Card holders see when the price ends, others see what the card would give them.
    const details = hasCard
      ? getEndText(loyalty_end_date)
      : lang.templateAsString(loyaltyPricing.tagTooltip, { promo: promo_tag });
    return (
      <Ribbon className={hasCard ? 'loyalty-price' : 'loyalty-required'} popover={canHover && details}>
        {hasCard ? promo_tag : loyaltyPricing.tag}
        {!isFlat && <VisuallyHidden> {details}</VisuallyHidden>}
      </Ribbon>
    );
  }

  return (
    <div className="product-cell-ribbons">
      {renderPromotion()}
      {offer_title && (
        <Ribbon className="offer-preview" popover={offer_title}>
          {offer_title}
        </Ribbon>
      )}
    </div>
  );
});

interface RibbonProps {
  className: string;
  /** Tooltip content. */
  popover?: ReactNode;
  children: ReactNode;
}

/**
 * A falsy popover disables the tooltip and also removes the tab stop, so keyboard focus stops just
 * at ribbons with something to reveal.
 */
export const Ribbon = ({ className, popover, children }: RibbonProps) => (
  <Tooltip content={popover} disabled={!popover}>
    <span className={`cell-ribbon ${className}`} tabIndex={popover ? 0 : undefined}>
      {children}
    </span>
  </Tooltip>
);
