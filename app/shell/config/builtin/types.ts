export type ShoppingIntent = 'pickup' | 'delivery' | 'instore' | 'catering';

export type DeepPartial<Value> = Value extends readonly unknown[]
  ? Value
  : Value extends object
    ? { [Key in keyof Value]?: DeepPartial<Value[Key]> }
    : Value;

/** A state with its parameters. */
export interface StateTarget {
  sref: string;
  params?: Record<string, unknown>;
}

/** For switching between these shopping modes: `triggeredBy` lists the cart changes that need no warning. */
export interface CustomCartCompareRule {
  from: string[];
  to: string[];
  triggeredBy?: ('price' | 'stock' | 'offer')[];
  /** Shown when the shopper selects items to transfer. */
  message?: string;
  /** Changes that are not listed. */
  omitChanges?: ('price' | 'stock' | 'offer')[];
}
