/*
 * Defines cereal, spreads and pancake products. Parsing leaves "{it}" in the ingredients as it is;
 * each product carries its `variety` next to the shelf, and this is an empty string for lines
 * without braces.
 */
import type { Department } from './department';

/**
 * Flags in the last column add to those of the shelf: a jam ends up with the tags `vegetarian`,
 * `gluten_free`, `vegan` and `fat_free`, in this order. Prices belong to a size and not to the
 * line, so "12 oz 4.29 (2 for 6), 18 oz 5.79" offers two for 600 cents only for the smaller box.
 */
export const breakfast: Department = {
  name: 'Breakfast & Spreads',
  aisle: 'Aisle 7',
  icon: '🥞',
  kind: 'food',
  shelves: {
    'Cereal & Oatmeal': {
      description: 'Whole grain is the first ingredient, always.',
      nutrition: 'cereal',
      ingredients: 'Whole grain oats, sugar, {it}, salt, vitamins and minerals.',
      flags: 'vegetarian',
      products: `
        Morning Otter: {Honey Rings 🍯, Cocoa Puffers 🍫, Corn Flakes 🌽, Raisin Bran 🍇} | 12 oz 4.29 (2 for 6), 18 oz 5.79 | box 🥣
        Morning Otter: {Almond 🌰, Berry 🫐} Granola | 12 oz 5.49 (card 4.29) | pouch 🥣
        Dunmore: Old-Fashioned Oats | 18 oz 2.79, 42 oz 4.99 | tube 🌾 | vegan
        Morning Otter: Instant Oatmeal, {Maple 🍁, Apple 🍎} | 10 ct 3.99 | box 🥣`,
    },
    'Spreads & Syrup': {
      description: 'For toast, pancakes and spoons.',
      nutrition: 'spread',
      ingredients: '{it}, cane sugar, salt.',
      flags: 'vegetarian gluten_free',
      products: `
        Nutterley: {Creamy, Crunchy} Peanut Butter | 16 oz 2.99, 40 oz 6.49 | jar 🥜 | vegan
        Nutterley: Almond Butter | 12 oz 7.99 | jar 🌰 | vegan sugar_free
        Bramblewick: {Strawberry 🍓, Grape 🍇, Blueberry 🫐} Jam | 18 oz 3.79 | jar 🍓 | vegan fat_free
        Bramblewick: Wildflower Honey | 12 oz 5.99 (4.99) | jar 🍯 | fat_free
        Bramblewick: Pure Maple Syrup | 8 oz 8.49 | bottle 🍁 | vegan fat_free
        Hazelcroft: Hazelnut Cocoa Spread | 13 oz 4.49 | jar 🍫`,
    },
    'Pancake Mix & Bars': {
      description: 'Ready when you are.',
      nutrition: 'cereal',
      flags: 'vegetarian',
      products: `
        Larkspur Mill: Buttermilk Pancake Mix | 32 oz 3.99 | box 🥞
        Morning Otter: {Oats & Honey 🍯, Peanut Butter 🥜, Chocolate Chip 🍫} Granola Bars | 6 ct 3.49 | box 🍪`,
    },
  },
};
