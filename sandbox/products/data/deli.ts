/*
 * Defines the food of the deli counter and kitchen. The sliced goods are sold by weight, the rest
 * by package or piece, and the size column alone decides this: only the exact size "per lb" sets
 * `byWeight`.
 */
import type { Department } from './department';

/**
 * "per lb 11.99 (8.99)" gives a price of 1199 cents and a deal of 899 cents for one pound, not
 * limited to card holders because "card" is missing. There is no "~" part, so `averageWeight`
 * stays undefined. `config=slice` is set on the shelf and reaches all its products, while
 * `config=sandwich` is set by a single line. A variety without an icon takes the one of the
 * picture column, as Classic hummus does; Roasted Garlic has its own.
 */
export const deli: Department = {
  name: 'Deli & Prepared Food',
  aisle: 'Deli',
  icon: '🥪',
  kind: 'food',
  shelves: {
    'Sliced Meat': {
      description: 'Sliced to order, as thick as you like it.',
      nutrition: 'deli',
      ingredients: '{name}, water, salt, spices.',
      flags: 'gluten_free config=slice',
      products: `
        Smokehollow: {Honey Ham 🍖, Oven Roasted Turkey 🦃, Roast Beef 🥩, Chicken Breast 🍗} | per lb 11.99 (8.99) | 🍖
        Smokehollow: {Genoa Salami, Pepperoni} | per lb 12.99 | 🍖`,
    },
    'Sliced Cheese': {
      description: 'Cut from the block when you order it.',
      nutrition: 'cheese',
      ingredients: 'Pasteurized milk, cheese cultures, salt, enzymes.',
      flags: 'gluten_free vegetarian config=slice',
      products: `
        Meadow & Vale: {Swiss, Provolone, American, Sharp Cheddar} Cheese | per lb 9.99 (card 7.99) | 🧀`,
    },
    'Salads & Dips': {
      description: 'Made in our kitchens in small batches.',
      nutrition: 'salad',
      flags: 'vegetarian',
      products: `
        Dunmore Kitchen: {Potato 🥔, Macaroni 🍝, Greek 🫒} Salad | 16 oz 5.49 (2 for 9) | tub 🥗
        Dunmore Kitchen: {Classic, Roasted Garlic 🧄, Red Pepper 🫑} Hummus | 10 oz 3.99 | tub 🫘 | vegan gluten_free
        Dunmore Kitchen: Guacamole | 8 oz 4.99 | tub 🥑 | vegan gluten_free`,
    },
    'Ready to Eat': {
      description: 'Dinner is done. Just heat it, or take it as it is.',
      nutrition: 'meal',
      instructions: 'Microwave on high for 3 minutes, stir, then heat for 1 more minute.',
      flags: 'taxed',
      products: `
        Dunmore Kitchen: Rotisserie Chicken | each 7.99 (card 5.99) | 🍗 | max=6 gluten_free
        Dunmore Kitchen: {Chicken Noodle 🍗, Tomato Basil 🍅, Lentil 🫘} Soup | 24 oz 6.49 | tub 🍲
        Dunmore Kitchen: {Turkey Club, Italian, Veggie} Sandwich | each 7.49 | 🥪 | config=sandwich
        Dunmore Kitchen: {Salmon 🍣, California 🥑, Veggie 🥒} Sushi Roll | 8 pc 8.99 (6.99) | tray 🍣
        Dunmore Kitchen: Take & Bake {Cheese, Pepperoni} Pizza | 16 inch 9.99 | 🍕`,
    },
  },
};
