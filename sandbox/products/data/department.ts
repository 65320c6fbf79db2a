/**
 * A category of similar products. Each line of `products` defines one product per variety and size:
 *
 *     Brand: {Plain, Peach 🍑} Yogurt | 6 oz 0.99 (10 for 8), 32 oz 4.99 (card 3.99) | tub 🥛 | gluten_free low
 *
 * - Name: varieties are in braces.
 * - Sizes with their prices. This week's deal is in parentheses; "card" limits it to card holders. Products with the size
 *   "per lb" are sold by weight, "~0.5" is the average weight of one piece.
 * - Picture: a package (see `packages.ts`) with an icon on its label, or only an icon. Varieties can have their own icon.
 * - Flags: tags ("-vegan" removes a tag of the shelf); "low", "few" and "out" for the stock of the home store; "max=3"
 *   per cart; "config=cake" for options (see `options.ts`); "deposit" for bottles; "taxed" with the rate for non-food;
 *   "nutrition=butter" instead of that of the shelf.
 */
export interface Shelf {
  description: string;
  /** Key of `nutrition`. */
  nutrition?: string;
  /** "{name}" is replaced with the name of the product, "{it}" with its variety. */
  ingredients?: string;
  instructions?: string;
  warnings?: string;
  /** Flags of all products of the shelf. */
  flags?: string;
  products: string;
}

export interface Department {
  name: string;
  aisle: string;
  icon: string;
  /** Determines tax rate, EBT eligibility and legal restrictions. */
  kind: 'food' | 'drinks' | 'alcohol' | 'catering' | 'subscription' | 'other';
  /** By category path: "Fresh Fruit" or "Fresh Fruit/Berries". */
  shelves: Record<string, Shelf>;
}
