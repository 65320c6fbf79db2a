import { apiDate } from '../../../shared/filters/dates';
import type { Offer } from '../../../shared/records/offer';
import type { ClientConfig } from '../../../shell/config/config';
import type { Lang } from '../../../shell/config/lang';
import { texts } from './texts';

type Dated = Pick<Offer, 'end_date'>;

/** Formats the end date: "Ends Mar 4". */
export const formatEndDate = ({ end_date }: Dated, format: string, lang: Lang) =>
  end_date && lang.templateAsString(texts.saleEndDate, { endDate: apiDate(end_date, format) });

/** Formats the end date with the retailer's own text, if there is one. */
export function formatCustomEndDate(offer: Dated, format: string, { offerDateFormat }: ClientConfig, lang: Lang) {
  if (!texts.offerEndDate || !offer.end_date) return formatEndDate(offer, format, lang);
  const endDate = apiDate(offer.end_date, offerDateFormat);
  return lang.templateAsString(texts.offerEndDate, { endDate });
}

/** Formats the limits in total, per customer and per cart. */
export function formatLimits({ limit_total, limit_customer, limit_basket }: Offer, lang: Lang) {
  const limits = [
    [texts.limitPerTotal, limit_total],
    [texts.limitPerCustomer, limit_customer],
    [texts.limitPerBasket, limit_basket],
  ] as const;
  return limits.flatMap(([text, limit]) => (limit ? lang.templateAsString(text, { limit }) : []));
}

/** Formats end date and limits in one line: "Ends Mar 4 - Limit 1 per customer - Limit 2 per cart". */
export function formatValidity(offer: Offer, config: ClientConfig, lang: Lang) {
  const { limit_total, limit_customer, limit_basket } = offer;
  const limits = [
    limit_total && `of ${limit_total}`,
    limit_customer && `${limit_customer} per ${texts.customer}`,
    limit_customer && limit_basket && '- Limit',
    limit_basket && `${limit_basket} per cart`,
  ].filter(Boolean);
  const limit = limits.length ? `Limit ${limits.join(' ')}` : '';
  return [formatCustomEndDate(offer, 'MMM D', config, lang), limit].filter(Boolean).join(' - ');
}
