export type ShoppingIntent = 'pickup' | 'delivery' | 'instore' | 'catering';

/** A record of which anything may be left out. */
export type PartOf<Value> = Value extends readonly unknown[]
  ? Value
  : Value extends object
    ? { [Key in keyof Value]?: PartOf<Value[Key]> }
    : Value;

/** A page by the name of its state. */
export interface StateTarget {
  sref: string;
  params?: Record<string, unknown>;
}

/** What a change between two ways of shopping can touch without a warning. */
export interface CustomCartCompareRule {
  from: string[];
  to: string[];
  triggeredBy?: ('price' | 'stock' | 'offer')[];
  /** Shown where the shopper chooses what comes along. */
  message?: string;
  /** Not listed. */
  omitChanges?: ('price' | 'stock' | 'offer')[];
}
