/** Totals of carts and orders come as decimal texts ("12.50"), prices of products as numbers. */
export type Decimal = string;

/** Money is compared and summed in cents, whichever form it came in. Nothing at all counts as none. */
export const toCents = (amount: Decimal | number | null | undefined) => Math.round(Number(amount ?? 0) * 100) || 0;
