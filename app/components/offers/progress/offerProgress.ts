/*
 * Turns the progress data of an offer into what a progress bar shows: a label, a fill percentage
 * and class names. `createProgressView` computes fill and classes, and `createLabel` picks the
 * text. Both take their numbers from `measure`, so that bar and label agree on what is still
 * needed. A completion count above zero overrides the measured progress in both.
 */
import type { Lang } from '../../../shell/config/lang';
import { getTarget, type OfferData } from '../offersService';
import { texts } from './texts';

interface ProgressView {
  label: string;
  /** In percent. */
  fill: number;
  className: string;
}

/**
 * Amounts can arrive as strings, so "12.50" becomes 12.5. Text that isn't a number counts as 0
 * instead of spreading NaN.
 */
const toNumber = (value: number | string) => Number.parseFloat(String(value)) || 0;

/** Returns how much of the condition the cart fulfills, and how many reward items are missing. */
function measure({ condition, offer, reward }: OfferData) {
  const parts = offer.additional_cdns ?? [];
  const partsQuantity = parts.reduce((sum, { products }) => sum + (products?.quantity ?? 0), 0);
  // Several parts are measured by their summed quantities, where a part without products adds 0.
  // Otherwise the maximum counts, cut to a whole number: "35.99" becomes 35.
  const needed = parts.length > 1 ? partsQuantity : Math.trunc(toNumber(condition.max_value));
  const reached = toNumber(condition.current_value);
  // `missing` is zero or negative once the condition is met or exceeded.
  return { needed, reached, missing: needed - reached, missingRewards: reward.max_value - reward.current_value };
}

/** Creates label, percentage and class names of the progress bar. */
export function createProgressView(data: OfferData | undefined, isClipped: boolean, lang: Lang): ProgressView {
  if (!data) return { label: texts.offersContent.getTheDeal, fill: 0, className: '' };
  const { completion_count, offer } = data;
  const { needed, reached } = measure(data);
  const isCompleted = completion_count > 0;
  // Dividing by 1 when nothing is needed avoids NaN and Infinity. The result is cut, not rounded,
  // so 2 of 3 gives 66, and 100 appears only when the condition is really met.
  const fill = isCompleted ? 100 : Math.min(100, Math.max(0, Math.trunc((reached / (needed || 1)) * 100)));
  const isCoupon = (data.offer_type ?? offer.offer_type) === 'coupon';
  const classes = [
    isCompleted && 'completed',
    fill === 100 && !isCompleted && 'conditional',
    isCoupon && isCompleted && !isClipped && 'coupon-incomplete',
  ];
  return { label: createLabel(data, isClipped, lang), fill, className: classes.filter(Boolean).join(' ') };
}

/**
 * The first matching case wins, so the order of the checks matters.
 */
function createLabel(data: OfferData, isClipped: boolean, lang: Lang): string {
  const { cartConditionType, complete, getTheDeal, itemConditionType, rewardType } = texts.offersContent;
  const { completion_count: count, condition, offer } = data;
  const { reached, missing, missingRewards } = measure(data);
  const { type } = condition;
  // Cart conditions are worded from the measured amounts alone and need no target.
  const target = type === 'cart' ? undefined : getTarget(offer.condition);

  if (type === 'none' || count > 0) {
    if (offer.offer_type === 'coupon' && !isClipped) return complete.clipThisCoupon;
    return lang.templateAsString(complete.offerCompleted, { text: count > 1 ? `${count} ${complete.offerTimes}` : '' });
  }
  // Must come before the general check for `missing <= 0`, which would otherwise hide the missing
  // reward items.
  if (missing <= 0 && missingRewards > 0)
    return missingRewards > 1
      ? lang.templateAsString(rewardType.multipleItemsForReward, { rewardDifference: missingRewards })
      : rewardType.singleItemForReward;
  if (type === 'collection' && reached === 0) return itemConditionType.addItemsToQualify;
  if (missing <= 0) return getTheDeal;
  if (type === 'cart')
    return lang.templateAsString(cartConditionType.spendMoreToComplete, { conditionDifference: missing.toFixed(2) });
  // Subtracts from the target's own minimum, which isn't cut to whole dollars: 30 minus 11.25
  // gives "18.75".
  if (target?.min_spend)
    return lang.templateAsString(itemConditionType.spendMoreToQualify, {
      conditionDifference: (target.min_spend - reached).toFixed(2),
    });
  return lang.templateAsString(itemConditionType.addMoreToQualify, {
    // Removes floating-point errors of weights.
    conditionDifference: Number(missing.toFixed(2)),
    itemTitle: missing === 1 ? 'item' : 'items',
    minWeightStr: target?.min_weight ? `(${target.min_weight}${target.uom ?? ''})` : '',
  });
}
