/*
 * Combines the configured fee definitions with the amounts of a cart or an order and returns the
 * lines to display. Amounts are merged from several sources, each definition picks or sums its
 * value, and invisible fees are dropped. Subfees are then moved below the fee they belong to. The
 * service stores no amounts, and it reads the configuration anew on each call.
 */
import { type Decimal, toCents } from '../../../shared/records/money';
import type { ClientConfig } from '../../../shell/config/config';
import type { Services } from '../../../shell/services';
import type { ValueLine } from './orderTotalsLine';
import { texts } from './texts';

/** Amounts by name. */
export type Amounts = Readonly<Record<string, unknown>>;
type AmountSources = readonly (Amounts | null | undefined)[];

/** A configured fee with its amount for a cart or an order. */
interface Fee extends Omit<ClientConfig['additionalFees'][number], 'key'> {
  /**
   * The source names joined with commas, so a fee with a single source keeps that name as its key.
   */
  key: string;
  /** Names of the amounts that make up the fee; the highest one counts. */
  sourceKeys: string[];
  /**
   * Null if no source name has an amount; it parses to NaN, which hides the fee.
   */
  value: Decimal | number | null;
  /** Amount before a discount. */
  originalFeeValue?: Decimal | number;
}

/**
 * Missing or unreadable amounts become NaN. Comparisons with NaN are false, so "soon" counts
 * neither as positive nor as free.
 */
const parse = (amount: unknown) => Number.parseFloat(String(amount));
const hasValue = (amount: unknown): amount is Decimal | number => amount != null && amount !== '';
/** Returns a text whose key comes from the configuration. */
const getTextByKey = (key = '') => (texts as unknown as Record<string, string | undefined>)[key];

/** Converts the amounts of a cart or an order to displayable fees. */
export class OrderFeesService {
  constructor(private readonly services: Services) {}

  private get definitions(): Omit<Fee, 'value'>[] {
    return this.services.config.additionalFees.map((fee) => ({ ...fee, key: fee.key.join(), sourceKeys: fee.key }));
  }

  /** Returns the lines of all visible fees. Earlier sources take precedence. */
  formattedFees(sources: AmountSources, fulfillmentType = ''): ValueLine[] {
    // Subfees must stay in this list until the lines are built, because `getSubfees` looks them up
    // here. A hidden subfee isn't listed, but its amount still counts in the sum.
    const fees = this.feesWithValues(sources).filter((fee) => this.shouldShowFee(fee));
    return fees
      .filter((fee) => !this.isSubfee(fee))
      .map((fee) => {
        // The previous amount must exceed both the current one and zero: 5.99 is shown next to
        // 3.99, but 0 isn't shown next to a refund of -1.
        const [value, original] = [parse(fee.value), parse(fee.originalFeeValue)];
        return {
          type: 'value',
          label: this.getLabel(fee, fulfillmentType),
          value,
          tooltip: getTextByKey(fee.tooltipReference),
          previousValue: original > Math.max(value, 0) ? original : undefined,
          showFreeIfZero: true,
          subItems: this.getSubfees(fee, fees).map((part) => ({
            label: this.getLabel(part, fulfillmentType),
            value: parse(part.value),
            description: getTextByKey(part.descriptionReference),
          })),
        };
      });
  }

  private feesWithValues(sources: AmountSources): Fee[] {
    const { disablePickFees } = this.services.config;
    // `Object.assign` lets later arguments win, hence the reversal, made on a copy to spare the
    // caller's array. A null in an earlier source also replaces a later amount.
    const amounts: Amounts = Object.assign({}, ...sources.toReversed());
    return this.definitions
      .filter(({ key }) => !(disablePickFees && key === 'pickup_fee'))
      .map((fee) => {
        const { subfees = [], sourceKeys, meta } = fee;
        // One absent subfee is enough to fall back to the fee's own amounts, as a partial sum
        // would be too low.
        const isComposed = subfees.length > 0 && subfees.every((part) => part in amounts);
        const values = sourceKeys.map((key) => amounts[key]).filter(hasValue);
        // Compares numbers, since a text sort would put "10.00" before "9.00".
        const highest = values.sort((one, other) => parse(one) - parse(other)).at(-1) ?? null;
        const original = amounts[meta?.originalFeeKey ?? ''];
        return {
          ...fee,
          value: isComposed ? getSum(subfees.map((part) => amounts[part] as Decimal)) : highest,
          originalFeeValue: hasValue(original) ? original : undefined,
        };
      });
  }

  /** True if the fee is only shown as a part of another one. */
  private isSubfee({ key }: Pick<Fee, 'key'>) {
    // Looks at the definitions, not at the visible fees, so a subfee doesn't move to the top level
    // when its parent is hidden.
    return this.definitions.some(({ subfees }) => subfees?.includes(key));
  }

  private getSubfees({ subfees = [] }: Pick<Fee, 'subfees'>, fees: readonly Fee[]) {
    return fees.filter(({ key }) => subfees.includes(key));
  }

  private getLabel({ key, labelReference, labelReferenceOverrides = {} }: Omit<Fee, 'value'>, type: string) {
    const mode: { fulfilledByTrellisco?: boolean } | undefined =
      this.services.config.shoppingSelector[type as 'pickup'];
    // With the flag set, only the prefixed override is looked up, not the plain one. Without an
    // override the general label applies, and without a text the key itself is shown.
    const override = labelReferenceOverrides[mode?.fulfilledByTrellisco ? `tl:${type}` : type];
    return getTextByKey(override || labelReference) ?? key;
  }

  private isFree({ free, value }: Pick<Fee, 'free' | 'value'>) {
    return Boolean(free?.whenZero) && parse(value) === 0;
  }

  private shouldShowFee(fee: Fee) {
    const value = parse(fee.value);
    // A negative amount needs an original amount to be visible: -1.00 with an original of 0.00 is
    // shown, while a lone -1.00 is hidden.
    return value > 0 || this.isFree(fee) || (!Number.isNaN(value) && fee.originalFeeValue !== undefined);
  }
}

/**
 * Adds whole cents to avoid rounding errors of decimal fractions: 250 + 110 gives 360, returned as
 * 3.6.
 */
const getSum = (amounts: readonly Decimal[]) => amounts.reduce((cents, amount) => cents + toCents(amount), 0) / 100;
