/** Decimal string ("12.50"), used for totals. Product prices are numbers. */
export type Decimal = string;

/** Converts an amount to cents. Compare and sum amounts in cents. Missing amounts are 0. */
export const toCents = (amount: Decimal | number | null | undefined) => Math.round(Number(amount ?? 0) * 100) || 0;
