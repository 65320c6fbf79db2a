import type { Department } from './department';

export const snacks: Department = {
  name: 'Snacks & Candy',
  aisle: 'Aisle 9',
  icon: '🍿',
  kind: 'food',
  shelves: {
    'Chips & Popcorn': {
      about: 'Cooked in small kettles, salted while warm.',
      facts: 'chips',
      from: 'Potatoes or corn, sunflower oil, sea salt, {it} seasoning.',
      marks: 'gluten_free vegetarian',
      goods: `
        Crackle Creek: {Sea Salt 🧂, Barbecue 🔥, Sour Cream & Onion 🧅, Salt & Vinegar} Potato Chips | 8 oz 4.29 (2 for 6) | bag 🥔
        Casa Marisol: {Yellow, Blue, Lime 🍈} Tortilla Chips | 12 oz 3.99 (card 2.99) | bag 🌽 | vegan
        Crackle Creek: {Butter 🧈, White Cheddar 🧀, Kettle} Popcorn | 6 oz 3.79 | bag 🍿
        Crackle Creek: Microwave Popcorn | 3 ct 2.99 | box 🍿`,
    },
    'Crackers & Pretzels': {
      about: 'Good with cheese, good without.',
      facts: 'crackers',
      from: 'Wheat flour, sunflower oil, sea salt.',
      warnings: 'Contains wheat.',
      marks: 'vegetarian',
      goods: `
        Old Quarry: {Butter, Wheat, Saltine} Crackers | 13 oz 3.49 (2 for 6) | box 🧀
        Old Quarry: {Mini, Rod} Pretzels | 16 oz 3.29 | bag 🥨 | vegan low_fat
        Morning Otter: Cheese Fish Crackers | 7 oz 2.79 (card 2.29) | bag 🐟`,
    },
    'Nuts & Dried Fruit': {
      about: 'Roasted in the shell or dried in the sun.',
      facts: 'nuts',
      from: '{name}, sea salt.',
      warnings: 'Contains tree nuts or peanuts.',
      marks: 'vegan gluten_free',
      goods: `
        Nutterley: Roasted {Almonds 🌰, Cashews 🥜, Peanuts 🥜, Pistachios 🥜} | 10 oz 6.99 | pouch 🥜
        Nutterley: Trail Mix | 26 oz 8.99 | pouch 🥜
        Bramblewick: Dried {Cranberries 🍒, Mango 🥭, Raisins 🍇} | 6 oz 3.49 | pouch 🍇 | fat_free`,
    },
    'Candy & Chocolate': {
      about: 'A little something for later.',
      facts: 'candy',
      from: 'Sugar, cocoa butter, milk powder, {it}, natural flavour.',
      warnings: 'May contain milk, soy and tree nuts.',
      marks: 'vegetarian gluten_free',
      goods: `
        Hazelcroft: {Milk, Dark, Sea Salt, Hazelnut 🌰} Chocolate Bar | 3.5 oz 2.99 (3 for 7) | pack 🍫
        Hazelcroft: Chocolate Gift Box | 12 ct 14.99 | box 🍫 | few
        Pips & Drops: {Fruit, Sour} Gummies | 7 oz 2.49 | bag 🍬
        Pips & Drops: Lollipops | 25 ct 3.99 | bag 🍭 | vegan fat_free
        Pips & Drops: Sugar Free Mints | 1.8 oz 1.99 | can 🌿 | vegan sugar_free`,
    },
    Cookies: {
      about: 'For the jar that is never full.',
      facts: 'cookie',
      from: 'Wheat flour, sugar, palm-free oil, {it}, salt.',
      warnings: 'Contains wheat and milk.',
      marks: 'vegetarian',
      goods: `
        Biscuit & Bramble: {Chocolate Sandwich 🍫, Vanilla Wafer 🍦, Ginger Snap 🫚, Shortbread 🧈} Cookies | 14 oz 4.49 (2 for 7) | pack 🍪`,
    },
  },
};
