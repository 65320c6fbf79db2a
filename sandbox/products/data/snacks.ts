/*
 * Describes one department as data, in a compact text notation for its products. A shelf holds
 * what its products have in common, such as description, nutrition key, ingredients and flags, and
 * its `products` text adds one line per product or group of variants. Other code reads the
 * department's fields too: `kind` decides on tax rate and EBT eligibility, and `name` has a part
 * in the background color of product pictures.
 */
import type { Department } from './department';

/**
 * The parts of a product line are separated by `|`: brand and name, size with price, package with
 * icon, then optional flags. A deal in parentheses has to beat the regular price for the same
 * quantity, or `dealIn` drops it: `4.29 (2 for 6)` compares 600 with 858 cents. The lines are
 * inside template literals, so a code comment between them would become part of the text.
 */
export const snacks: Department = {
  name: 'Snacks & Candy',
  aisle: 'Aisle 9',
  icon: '🍿',
  kind: 'food',
  shelves: {
    'Chips & Popcorn': {
      description: 'Cooked in small kettles, salted while warm.',
      nutrition: 'chips',
      ingredients: 'Potatoes or corn, sunflower oil, sea salt, {it} seasoning.',
      flags: 'gluten_free vegetarian',
      products: `
        Crackle Creek: {Sea Salt 🧂, Barbecue 🔥, Sour Cream & Onion 🧅, Salt & Vinegar} Potato Chips | 8 oz 4.29 (2 for 6) | bag 🥔
        Casa Marisol: {Yellow, Blue, Lime 🍈} Tortilla Chips | 12 oz 3.99 (card 2.99) | bag 🌽 | vegan
        Crackle Creek: {Butter 🧈, White Cheddar 🧀, Kettle} Popcorn | 6 oz 3.79 | bag 🍿
        Crackle Creek: Microwave Popcorn | 3 ct 2.99 | box 🍿`,
    },
    'Crackers & Pretzels': {
      description: 'Good with cheese, good without.',
      nutrition: 'crackers',
      ingredients: 'Wheat flour, sunflower oil, sea salt.',
      warnings: 'Contains wheat.',
      flags: 'vegetarian',
      products: `
        Old Quarry: {Butter, Wheat, Saltine} Crackers | 13 oz 3.49 (2 for 6) | box 🧀
        Old Quarry: {Mini, Rod} Pretzels | 16 oz 3.29 | bag 🥨 | vegan low_fat
        Morning Otter: Cheese Fish Crackers | 7 oz 2.79 (card 2.29) | bag 🐟`,
    },
    'Nuts & Dried Fruit': {
      description: 'Roasted in the shell or dried in the sun.',
      nutrition: 'nuts',
      ingredients: '{name}, sea salt.',
      warnings: 'Contains tree nuts or peanuts.',
      flags: 'vegan gluten_free',
      products: `
        Nutterley: Roasted {Almonds 🌰, Cashews 🥜, Peanuts 🥜, Pistachios 🥜} | 10 oz 6.99 | pouch 🥜
        Nutterley: Trail Mix | 26 oz 8.99 | pouch 🥜
        Bramblewick: Dried {Cranberries 🍒, Mango 🥭, Raisins 🍇} | 6 oz 3.49 | pouch 🍇 | fat_free`,
    },
    'Candy & Chocolate': {
      description: 'A little something for later.',
      nutrition: 'candy',
      ingredients: 'Sugar, cocoa butter, milk powder, {it}, natural flavor.',
      warnings: 'May contain milk, soy and tree nuts.',
      flags: 'vegetarian gluten_free',
      products: `
        Hazelcroft: {Milk, Dark, Sea Salt, Hazelnut 🌰} Chocolate Bar | 3.5 oz 2.99 (3 for 7) | pack 🍫
        Hazelcroft: Chocolate Gift Box | 12 ct 14.99 | box 🍫 | few
        Pips & Drops: {Fruit, Sour} Gummies | 7 oz 2.49 | bag 🍬
        Pips & Drops: Lollipops | 25 ct 3.99 | bag 🍭 | vegan fat_free
        Pips & Drops: Sugar Free Mints | 1.8 oz 1.99 | can 🌿 | vegan sugar_free`,
    },
    Cookies: {
      description: 'For the jar that is never full.',
      nutrition: 'cookie',
      ingredients: 'Wheat flour, sugar, palm-free oil, {it}, salt.',
      warnings: 'Contains wheat and milk.',
      flags: 'vegetarian',
      products: `
        Biscuit & Bramble: {Chocolate Sandwich 🍫, Vanilla Wafer 🍦, Ginger Snap 🫚, Shortbread 🧈} Cookies | 14 oz 4.49 (2 for 7) | pack 🍪`,
    },
  },
};
