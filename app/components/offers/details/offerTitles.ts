/*
 * Builds titles such as "Buy Any 3, get $1.50 off Each" for the condition and "Get 2 For Free" for
 * the reward. A discount applies to the condition's products and so becomes part of their title,
 * whereas reward products get a title of their own. Kinds of conditions and rewards that can't be
 * described from the offer take the collection title from `progress`.
 */
import { formatCurrency } from '../../../shared/kit/currency';
import type { DiscountType, Offer } from '../../../shared/records/offer';
import type { Services } from '../../../shell/services';
import type { OfferData } from '../offersService';
import { texts } from './texts';

/** Titles for the products of an offer's condition and reward. The retailer's own titles take precedence. */
export function getProductTitles({ config, lang }: Services, offer: Offer, progress: Partial<OfferData> = {}) {
  const { continuity, cdn_collection_title, rwd_collection_title, condition, reward } = offer;
  const { all, any, buy, one } = texts.offersContent.cartConditionType;
  const { getEachFor, getFor, getOffEach } = texts.offersContent.reward;

  function createConditionTitle() {
    // Compares with `false`, because an offer that isn't a continuity offer has undefined here and
    // must get a normal title.
    if (continuity?.offer_activated === false) return config.continuityOffers.qualifyingProducts;
    const { quantity = 1, all_products, products = [] } = condition.products ?? {};
    // The quantity is checked first, so a quantity of 1 reads "One" even with `all_products`.
    // Otherwise "All" counts the listed products and "Any" gives the required quantity.
    const quantityText = quantity === 1 ? one : all_products ? `${all} ${products.length}` : `${any} ${quantity}`;
    const title =
      condition.type === 'products' ? `${buy} ${quantityText}` : (progress.condition?.collection_title ?? '');
    // Any reward but a discount leaves `type` undefined, so the next line returns the title
    // without an addition.
    const { type, value = 0 } = reward.type === 'discount' ? (reward.discount ?? {}) : {};
    if (!type || type === 'none') return title || config.continuityOffers.qualifyingProducts;
    // With `set_price` and 2 the text is ", get each for $2.00", and with `amount` and 1.5 it is
    // ", get $1.50 off Each".
    const text = lang.templateAsString(type === 'set_price' ? getEachFor : getOffEach, {
      value: formatValue(type, value),
    });
    // The text starts with ", " because it usually follows a title.
    return title ? title + text : text.replace(/^, (.)/, (_, first) => first.toUpperCase());
  }

  function createRewardTitle() {
    const { quantity, type = 'none', value = 0 } = reward.products ?? {};
    // Such a reward has a title only if the progress brings one, so the result can be undefined.
    if (reward.type !== 'products') return progress.reward?.collection_title;
    return `${lang.templateAsString(getFor, { quantity })} ${formatRewardPrice(type, value)}`;
  }
  // The functions run only if the offer has no title of its own for that side.
  return {
    condition: cdn_collection_title || createConditionTitle(),
    reward: rwd_collection_title || createRewardTitle(),
  };
}

/**
 * Rounds percentages down, so that 12.5 becomes "12%" and the saving isn't overstated.
 */
const formatValue = (type: DiscountType, value: number) =>
  type === 'percent' ? `${Math.floor(value)}%` : formatCurrency(value);

function formatRewardPrice(type: DiscountType, value: number) {
  const { free, off } = texts.offersContent.reward;
  // A full discount and a price of zero mean the same to the shopper and share one word.
  if ((type === 'percent' && value === 100) || (type === 'set_price' && value === 0)) return free;
  // A set price stands alone, as in "Get 2 For $3.00", while the other types need "Off" after the
  // value.
  return type === 'set_price' ? formatValue(type, value) : `${formatValue(type, value)} ${off}`;
}
