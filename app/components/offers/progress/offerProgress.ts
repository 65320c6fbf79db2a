import type { Lang } from '../../../shell/config/lang';
import { type OfferData, targetOf } from '../offersService';
import { texts } from './texts';

/** What the bar of an offer shows. */
interface ShownProgress {
  label: string;
  /** Of 100. */
  fill: number;
  className: string;
}

const numberOf = (value: number | string) => Number.parseFloat(String(value)) || 0;

/** What the cart has reached of what the offer asks for, and how many gifts are missing. */
function measure({ condition, offer, reward }: OfferData) {
  const parts = offer.additional_cdns ?? [];
  const ofParts = parts.reduce((sum, { products }) => sum + (products?.quantity ?? 0), 0);
  const needed = parts.length > 1 ? ofParts : Math.trunc(numberOf(condition.max_value));
  const reached = numberOf(condition.current_value);
  return { needed, reached, missing: needed - reached, missingGifts: reward.max_value - reward.current_value };
}

/** How far the cart has come with an offer, in words and as a bar. */
export function progressOf(data: OfferData | undefined, isClipped: boolean, lang: Lang): ShownProgress {
  if (!data) return { label: texts.offersContent.getTheDeal, fill: 0, className: '' };
  const { completion_count, offer } = data;
  const { needed, reached } = measure(data);
  const isCompleted = completion_count > 0;
  const fill = isCompleted ? 100 : Math.min(100, Math.max(0, Math.trunc((reached / (needed || 1)) * 100)));
  const isCoupon = (data.offer_type ?? offer.offer_type) === 'coupon';
  const classes = [
    isCompleted && 'completed',
    fill === 100 && !isCompleted && 'conditional',
    isCoupon && isCompleted && !isClipped && 'coupon-incomplete',
  ];
  return { label: labelOf(data, isClipped, lang), fill, className: classes.filter(Boolean).join(' ') };
}

function labelOf(data: OfferData, isClipped: boolean, lang: Lang): string {
  const { cartConditionType, complete, getTheDeal, itemConditionType, rewardType } = texts.offersContent;
  const { completion_count: count, condition, offer } = data;
  const { reached, missing, missingGifts } = measure(data);
  const { type } = condition;
  const target = type === 'cart' ? undefined : targetOf(offer.condition);

  if (type === 'none' || count > 0) {
    if (offer.offer_type === 'coupon' && !isClipped) return complete.clipThisCoupon;
    return lang.templateAsString(complete.offerCompleted, { text: count > 1 ? `${count} ${complete.offerTimes}` : '' });
  }
  if (missing <= 0 && missingGifts > 0)
    return missingGifts > 1
      ? lang.templateAsString(rewardType.multipleItemsForReward, { rewardDifference: missingGifts })
      : rewardType.singleItemForReward;
  if (type === 'collection' && reached === 0) return itemConditionType.addItemsToQualify;
  if (missing <= 0) return getTheDeal;
  if (type === 'cart')
    return lang.templateAsString(cartConditionType.spendMoreToComplete, { conditionDifference: missing.toFixed(2) });
  if (target?.min_spend)
    return lang.templateAsString(itemConditionType.spendMoreToQualify, {
      conditionDifference: (target.min_spend - reached).toFixed(2),
    });
  return lang.templateAsString(itemConditionType.addMoreToQualify, {
    // Weights leave fractions that binary numbers can't hold.
    conditionDifference: Number(missing.toFixed(2)),
    itemTitle: missing === 1 ? 'item' : 'items',
    minWeightStr: target?.min_weight ? `(${target.min_weight}${target.uom ?? ''})` : '',
  });
}
