import { parseApiDate, toApiDate } from '../../../shared/filters/dates';
import { toCents } from '../../../shared/records/money';
import type { ProductConfig, ProductOffer, StoreProduct } from '../../../shared/records/product';
import type { Tag } from '../../../shell/config/builtin/catalog';
import type { ClientConfig } from '../../../shell/config/config';
import type { Lang } from '../../../shell/config/lang';
import { texts } from './texts';

export const getOfferPoints = (offers: ProductOffer[] = []) =>
  offers.find(({ points }) => points != null)?.points ?? null;

export const getUnclippedCoupons = (offers: ProductOffer[] = []) =>
  offers.filter((offer) => offer.offer_type === 'coupon' && !offer.clipped);

interface BadgeOptions {
  customBadge?: string | null;
  hasOffer?: boolean;
  hasOfferPoints?: boolean;
  /** Configuration option. */
  hasLoyaltyPoints?: boolean;
  enableCustomOfferInsideBadge?: boolean;
}

/** Returns the CSS class of the badge in a product cell. */
export function getProductCellBadge(facts: BadgeOptions) {
  if (facts.customBadge) return `${facts.customBadge.toLowerCase()}-badge`;
  if (facts.hasOfferPoints && facts.hasLoyaltyPoints) return 'points-badge';
  if (!facts.hasOffer) return undefined;
  return facts.enableCustomOfferInsideBadge ? 'custom-offer-inside-badge' : 'offer-badge';
}

/** True if the price depends on the chosen options. */
export const isPricedByOptions = (config: Partial<ProductConfig> | null | undefined) =>
  config?.config_type === 'custom' && Boolean(config.has_pricing);

export const getPriceLabel = (config: Partial<ProductConfig> | null | undefined) =>
  isPricedByOptions(config) ? texts.from : texts.price;

/** Returns the aisle of the product, or `undefined` if aisles are disabled. */
export const getAisle = (
  { aisle }: Pick<StoreProduct, 'aisle'>,
  { disableAisles }: Pick<ClientConfig, 'disableAisles'>,
) => (disableAisles ? undefined : aisle?.trim() || undefined);

/** Returns the name with the average weight: "Bananas (Avg. 1.25lb)". The result is markup. */
export function getProductTitle(product: StoreProduct, lang: Pick<Lang, 'template'>) {
  const { average_weight: weight, average_uom: unit, display_uom: displayUnit, name } = product;
  return weight ? `${name} (${lang.template(texts.avgWeight, { product: weight, unit: unit || displayUnit })})` : name;
}

/** Decides at random whether a coupon or a related product is shown after the product was added. */
export function rollOverlayChance(hasCoupon: boolean, couponChance?: number | null, recoChance?: number | null) {
  const chance = (hasCoupon ? couponChance : recoChance) ?? 0;
  return chance > 0 && (chance >= 1 || Math.random() <= chance);
}

/** Formats 1.5 as "$1.5" and 0.5 as "50¢". */
export const formatRewardAmount = (dollars: number) => (dollars >= 1 ? `$${dollars}` : `${toCents(dollars)}¢`);

/** Returns an empty object for a tag that is not configured. */
export const getTagBadges = (ids: string[] = [], tags: Tag[]) =>
  ids.map((id): { background?: string; icon?: string; name?: string } => {
    const tag = tags.find((one) => one.id === id);
    return tag ? { background: tag.color, icon: tag.icon, name: tag.name } : {};
  });

/** Returns the last day of a promotion. Some servers send the day after. */
export const adjustPromoEndDate = <Value extends string | undefined>(
  date: Value,
  { hasTLSaleEndDate }: Pick<ClientConfig, 'hasTLSaleEndDate'>,
) => (date && hasTLSaleEndDate ? toApiDate(parseApiDate(date).subtract(1, 'day')) : date);
