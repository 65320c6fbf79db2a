/**
 * One shelf: a category of goods that are described alike. Each line of `goods` makes one product for every variety
 * and every size:
 *
 *     Brand: {Plain, Peach 🍑} Yogurt | 6 oz 0.99 (10 for 8), 32 oz 4.99 (card 3.99) | tub 🥛 | gluten_free low
 *
 * - Sizes end with their price; in brackets the week's deal, for all or for card holders. "per lb" is sold by weight,
 *   "~0.5" after it is the average weight of one piece.
 * - The picture is a package with something on its label, or the thing alone; a variety can have its own.
 * - Marks: tags ("-vegan" takes one of the shelf's away); "low", "few" and "out" for the stock of the home store;
 *   "max=3" in one cart; "config=cake", see `options.ts`; "deposit" on the bottle; "taxed" like other goods than food;
 *   "facts=butter" in place of the shelf's.
 */
export interface Shelf {
  description: string;
  /** Names a row of `nutrition.ts`. */
  nutrition?: string;
  /** The ingredients; "{name}" is the product's name, "{it}" its variety where it has one. */
  ingredients?: string;
  instructions?: string;
  warnings?: string;
  /** Marks of all goods of the shelf. */
  flags?: string;
  products: string;
}

export interface Department {
  name: string;
  aisle: string;
  icon: string;
  /** Decides on tax, EBT and the law. */
  kind: 'food' | 'drinks' | 'alcohol' | 'catering' | 'subscription' | 'other';
  /** By their path below the department: "Fresh Fruit" or "Fresh Fruit/Berries". */
  shelves: Record<string, Shelf>;
}
