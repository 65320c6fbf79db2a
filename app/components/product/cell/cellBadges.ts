import { apiDate } from '../../../shared/filters/dates';
import type { Offer } from '../../../shared/records/offer';
import type { ProductOffer, StoreProduct } from '../../../shared/records/product';
import type { ClientConfig } from '../../../shell/config/config';
import { adjustPromoEndDate, formatRewardAmount, getOfferPoints } from '../record/cellHelpers';
import { texts } from './texts';

/** Content of an offer badge. */
export interface CustomOffer {
  offerType: 'bmsm' | 'amountReward' | 'percentReward' | 'buyX';
  rewardAmount?: string | number;
  conditionAmount?: number;
}

/** Details of a condition or reward. The key is its type: `{type: "products", products: {…}}`. */
interface OfferTerms {
  type?: string;
  quantity?: number;
  max_quantity?: number | null;
  value?: number;
}

const getTerms = (conditionOrReward: { type: string }) =>
  (conditionOrReward as { type: string } & Record<string, unknown>)[conditionOrReward.type] as OfferTerms | undefined;

/** Returns `undefined` for offers that can't be described on a badge. */
export function getCustomOffer(
  { condition, reward, source }: Offer,
  { enableCustomOfferInsideBMSMBadge }: Pick<ClientConfig, 'enableCustomOfferInsideBMSMBadge'>,
): CustomOffer | undefined {
  const conditionTerms = getTerms(condition);
  const rewardTerms = getTerms(reward);
  if (!conditionTerms || !rewardTerms) return undefined;
  if (enableCustomOfferInsideBMSMBadge && conditionTerms.max_quantity != null) return { offerType: 'bmsm' };
  if (condition.type !== 'products') return undefined;
  if (reward.type === 'products')
    return { offerType: 'buyX', conditionAmount: conditionTerms.quantity, rewardAmount: rewardTerms.quantity };
  if (reward.type !== 'discount') return undefined;
  if (rewardTerms.type === 'amount' && source === 'internal')
    return { offerType: 'amountReward', rewardAmount: formatRewardAmount(rewardTerms.value ?? 0) };
  return rewardTerms.type === 'percent' ? { offerType: 'percentReward', rewardAmount: rewardTerms.value } : undefined;
}

/** Returns the badge name that the retailer's system sends, or "hidden" if no offer has a badge. */
export function getIntegrationBadge(offers: ProductOffer[] = []) {
  const offersWithBadge = offers.filter(({ display_badge }) => display_badge);
  if (offers.length && !offersWithBadge.length) return 'hidden';
  const named = offers.filter(({ badge_type }) => badge_type != null);
  return named.length === 1 ? named[0]?.badge_type || undefined : undefined;
}

/** True if the offer badge is shown. The badge for loyalty points replaces it. */
export function hasOfferBadge({ offers }: Pick<StoreProduct, 'offers'>, config: ClientConfig) {
  const [first] = offers ?? [];
  const hasPointsBadge = config.hasLoyaltyPoints && getOfferPoints(offers) !== null;
  return Boolean(
    first && !hasPointsBadge && config.enableOfferBadge && config.enableOfferBadgeTypes.includes(first.offer_type),
  );
}

/** Returns the label of a sponsored or featured product. */
export function getPlacementLabel(
  { sponsored, sponsoredBy, sponsoredLabel }: Pick<StoreProduct, 'sponsored' | 'sponsoredBy' | 'sponsoredLabel'>,
  isPromoted: boolean,
  { showFeaturedLabel, showSponsoredLabel }: Pick<ClientConfig, 'showFeaturedLabel' | 'showSponsoredLabel'>,
): string | undefined {
  const sources: Record<string, string | undefined> = texts.sponsoredBy;
  const source = sponsored && sponsoredBy ? sources[sponsoredBy] : undefined;
  if (source) return source;
  if (isPromoted && showFeaturedLabel) return texts.featured;
  return sponsored && showSponsoredLabel && sponsoredLabel !== false ? texts.sponsored : undefined;
}

/** Formats the last day of a promotion, as in "Mar 4". Falsy if the date is not shown. */
export const formatPromoEndDate = (date: string | undefined, config: ClientConfig) =>
  date && config.showSaleEndDate && apiDate(adjustPromoEndDate(date, config), 'MMM D');
