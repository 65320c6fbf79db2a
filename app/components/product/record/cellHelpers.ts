import dayjs from 'dayjs';
import { toCents } from '../../../shared/records/money';
import type { ProductConfig, ProductOffer, StoreProduct } from '../../../shared/records/product';
import type { Tag } from '../../../shell/config/builtin/catalogue';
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
  /** Of the configuration. */
  hasLoyaltyPoints?: boolean;
  enableCustomOfferInsideBadge?: boolean;
}

/** The style of the badge in the corner of a product's cell. */
export function getProductCellBadge(facts: BadgeOptions) {
  if (facts.customBadge) return `${facts.customBadge.toLowerCase()}-badge`;
  if (facts.hasOfferPoints && facts.hasLoyaltyPoints) return 'points-badge';
  if (!facts.hasOffer) return undefined;
  return facts.enableCustomOfferInsideBadge ? 'custom-offer-inside-badge' : 'offer-badge';
}

/** What it costs depends on what the shopper chooses. */
export const isPricedByOptions = (config: Partial<ProductConfig> | null | undefined) =>
  config?.config_type === 'custom' && Boolean(config.has_pricing);

export const getPriceLabel = (config: Partial<ProductConfig> | null | undefined) =>
  isPricedByOptions(config) ? texts.from : texts.price;

/** Where the product stands in the store, if shoppers are told. */
export const getAisle = (
  { aisle }: Pick<StoreProduct, 'aisle'>,
  { disableAisles }: Pick<ClientConfig, 'disableAisles'>,
) => (disableAisles ? undefined : aisle?.trim() || undefined);

/** The name, with what one piece weighs: "Bananas (Avg. 1.25lb)". Markup, as the name is. */
export function getProductTitle(product: StoreProduct, lang: Pick<Lang, 'template'>) {
  const { average_weight: weight, average_uom: unit, display_uom: displayUnit, name } = product;
  return weight ? `${name} (${lang.template(texts.avgWeight, { product: weight, unit: unit || displayUnit })})` : name;
}

/** Whether adding the product shows a coupon or a recommendation this time. */
export function rollOverlayChance(hasCoupon: boolean, couponChance?: number | null, recoChance?: number | null) {
  const chance = (hasCoupon ? couponChance : recoChance) ?? 0;
  return chance > 0 && (chance >= 1 || Math.random() <= chance);
}

/** 1.5 is "$1.5", 0.5 is "50¢". */
export const formatRewardAmount = (dollars: number) => (dollars >= 1 ? `$${dollars}` : `${toCents(dollars)}¢`);

/** How the tags of a product are drawn; a tag that isn't configured has nothing to draw. */
export const getTagBadges = (ids: string[] = [], tags: Tag[]) =>
  ids.map((id): { background?: string; icon?: string; name?: string } => {
    const tag = tags.find((one) => one.id === id);
    return tag ? { background: tag.color, icon: tag.icon, name: tag.name } : {};
  });

/** The last day that shoppers are told. Some servers send the day after. */
export const adjustPromoEndDate = <Value extends string | undefined>(
  date: Value,
  { hasTLSaleEndDate, apiDateFormat }: Pick<ClientConfig, 'hasTLSaleEndDate' | 'apiDateFormat'>,
) => (date && hasTLSaleEndDate ? dayjs(date, apiDateFormat).subtract(1, 'day').format(apiDateFormat) : date);
