/*
 * Defines four departments, each exported on its own. The position in `departments` decides the
 * product ids: the first department starts at 101, the second at 201. So 100 products fit into a
 * department before its ids run into those of the next one, and a new line moves the ids of all
 * products after it in the same department.
 */
import type { Department } from './department';

/**
 * The kind is `food`, so the shelf with diapers and wipes has the flag `taxed` to get the rate for
 * non-food. "-vegan" takes the shelf's tag away from the formula, which works because the flags of
 * the line are parsed last.
 */
export const baby: Department = {
  name: 'Baby',
  aisle: 'Aisle 19',
  icon: '🍼',
  kind: 'food',
  shelves: {
    'Food & Formula': {
      description: 'Nothing but what it says on the front.',
      nutrition: 'babyfood',
      ingredients: '{it}, lemon juice concentrate.',
      warnings: 'Ask your pediatrician before you change formula.',
      flags: 'gluten_free vegan fat_free',
      products: `
        Otterby: {Apple 🍎, Pear 🍐, Banana 🍌, Carrot 🥕, Sweet Potato 🍠} Purée | 3.5 oz 1.69 (10 for 14) | pouch 🍎 | organic
        Otterby: Infant Formula | 22 oz 32.99 | can 🍼 | -vegan max=4`,
    },
    'Diapers & Wipes': {
      description: 'Dry through the night, soft through the day.',
      flags: 'taxed',
      products: `
        Otterby: Diapers, {Size 1, Size 2, Size 3, Size 4} | 32 ct 11.99 (card 9.49) | pack 👶
        Otterby: Unscented Wipes | 72 ct 3.49 (2 for 6) | pack 💧`,
    },
  },
};

/**
 * The shelves have no flags, and the only line with a flag sets `max=4`, so no pet product has
 * tags. "6 for 10" is 1000 cents for six cans instead of 1194.
 */
export const pets: Department = {
  name: 'Pets',
  aisle: 'Aisle 20',
  icon: '🐶',
  kind: 'other',
  shelves: {
    Dogs: {
      description: 'Real meat first, no fillers. Tails approve.',
      ingredients: '{it}, brown rice, peas, vitamins and minerals.',
      products: `
        Wagtail & Co: {Chicken 🍗, Beef 🥩} Dry Dog Food | 5 lb 12.99, 20 lb 36.99 | bag 🐶
        Wagtail & Co: {Beef Stew 🥩, Turkey 🦃} Wet Dog Food | 13 oz 1.99 (6 for 10) | can 🐶
        Wagtail & Co: Dog Biscuits | 16 oz 4.49 | box 🦴`,
    },
    Cats: {
      description: 'For those who are hard to please.',
      ingredients: '{it}, broth, vitamins and minerals.',
      products: `
        Whisker Hall: {Salmon 🐟, Chicken 🍗} Dry Cat Food | 3 lb 9.99 (card 7.99) | bag 🐱
        Whisker Hall: {Tuna 🐟, Chicken 🍗, Shrimp 🦐} Wet Cat Food | 3 oz 0.99 | can 🐱
        Whisker Hall: Clumping Cat Litter | 20 lb 11.49 | jug 🐾 | max=4`,
    },
  },
};

/**
 * Where the braces hold the whole title, the variety is also the full name: "Red Roses" or
 * "Tulips". In "Potted {Herb, Succulent, Orchid}" it only completes the name, as in "Potted Herb".
 */
export const flowers: Department = {
  name: 'Flowers & Party',
  aisle: 'Front of Store',
  icon: '💐',
  kind: 'other',
  shelves: {
    'Flowers & Plants': {
      description: 'Cut this morning. Trim the stems and change the water every other day.',
      products: `
        Seasonal Bouquet | each 14.99 (11.99) | 💐 | config=bouquet
        {Red Roses 🌹, Tulips 🌷, Sunflowers 🌻} | bunch 9.99 | 🌹
        Potted {Herb 🌿, Succulent 🌵, Orchid 🌸} | each 7.99 (card 5.99) | 🪴`,
    },
    'Party Supplies': {
      description: 'For birthdays, Fridays and the last night of the year.',
      products: `
        Hullabaloo: Balloons | 20 ct 4.99 | bag 🎈
        Hullabaloo: Sparklers | 10 ct 3.99 (2.99) | box 🎇
        Hullabaloo: {Party Hats 🎉, Birthday Candles 🎂, Paper Plates 🍽️} | 8 ct 3.49 | pack 🎉
        Hullabaloo: Gift Bag | each 3.99 | 🎁`,
    },
  },
};

/**
 * A size may contain numbers itself, since the price is the number at the end: "serves 12 39.99"
 * is parsed as the size "serves 12" for 3999 cents. `config=tray` is set on both shelves, so a new
 * shelf for trays needs it too.
 */
export const catering: Department = {
  name: 'Catering',
  aisle: 'Deli',
  icon: '🍱',
  kind: 'catering',
  shelves: {
    'Party Trays': {
      description: 'Arranged fresh on the day. Please give us a day to prepare it.',
      flags: 'config=tray',
      products: `
        Dunmore Kitchen: {Fruit 🍓, Vegetable 🥕, Cheese 🧀, Sandwich 🥪} Tray | serves 12 39.99 | tray 🍱
        Dunmore Kitchen: Shrimp Cocktail Tray | serves 12 54.99 | tray 🍤`,
    },
    'Hot Meals': {
      description: 'Ready to serve, with everything but the candles.',
      flags: 'config=tray',
      products: `
        Dunmore Kitchen: {Fried Chicken 🍗, Baked Ziti 🍝, Taco 🌮} Feast | serves 10 79.99 | tray 🍗`,
    },
  },
};
