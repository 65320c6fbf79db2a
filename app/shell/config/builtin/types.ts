export type ShoppingIntent = 'pickup' | 'delivery' | 'instore' | 'catering';

/** A page by the name of its state. */
export interface StateTarget {
  sref: string;
  params?: Record<string, unknown>;
}
