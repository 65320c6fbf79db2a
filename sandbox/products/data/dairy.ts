/*
 * Defines milk, cheese, yogurt, eggs and butter. Lines that differ from the rest of their shelf
 * say so in their flags, which are read after those of the shelf and can therefore replace or
 * remove them. Warnings and ingredients belong to the shelf as a whole, so the plant-based milks
 * have a shelf of their own.
 */
import type { Department } from './department';

/**
 * Tags come from flags and not from names, which is why Fat Free Milk also has the flag
 * `fat_free`. "-vegetarian" removes the shelf's tag from Coconut Yogurt and leaves `gluten_free`
 * and `vegan`. The butters need `nutrition=butter` because the key of their shelf is `egg`. Aged
 * Gouda costs 1599 cents per lb at 0.5 lb on average, so about 800 cents a piece. "10 for 10"
 * means 1000 cents for ten yogurts instead of 1490. `max=4` applies to both egg sizes, as all
 * products of a line share its flags. A slash separates categories only in the keys, not in "1/2
 * gal".
 */
export const dairy: Department = {
  name: 'Dairy & Eggs',
  aisle: 'Dairy Wall',
  icon: '🥛',
  kind: 'food',
  shelves: {
    'Milk & Cream': {
      description: 'From cows on pasture within a day of the dairy. Vitamin D added.',
      nutrition: 'milk',
      ingredients: 'Pasteurized milk, vitamin D3.',
      warnings: 'Contains milk.',
      flags: 'gluten_free vegetarian kosher',
      products: `
        Dunmore: {Whole, 2% Reduced Fat} Milk | 1/2 gal 2.49, 1 gal 3.99 (card 3.29) | jug 🐮 | max=6
        Dunmore: Fat Free Milk | 1 gal 3.79 | jug 🐮 | fat_free low_fat
        Dunmore Organics: Whole Milk | 1/2 gal 4.99 (2 for 9) | carton 🐮 | organic
        Meadow & Vale: Chocolate Milk | 1 qt 3.29 | bottle 🍫
        Meadow & Vale: {Heavy, Half & Half} Cream | 16 oz 3.99 | carton 🥛`,
    },
    'Plant-Based Milk': {
      description: 'Creamy without the cow. Shake well.',
      nutrition: 'plantmilk',
      ingredients: 'Filtered water, {it}, sea salt, gellan gum.',
      flags: 'gluten_free vegan kosher',
      products: `
        Oatfolk: Oat Milk, {Original, Vanilla, Extra Creamy} | 64 oz 4.99 (2 for 8) | carton 🌾
        Oatfolk: Unsweetened Almond Milk | 64 oz 4.29 | carton 🌰 | sugar_free
        Oatfolk: Coconut Milk | 64 oz 4.49 | carton 🥥`,
    },
    'Cheese/Everyday Cheese': {
      description: 'Aged for flavor, packed for the fridge door.',
      nutrition: 'cheese',
      ingredients: 'Pasteurized milk, cheese cultures, salt, enzymes.',
      warnings: 'Contains milk.',
      flags: 'gluten_free vegetarian',
      products: `
        Meadow & Vale: {Cheddar, Mozzarella, Mexican Blend} Shredded Cheese | 8 oz 3.49, 16 oz 5.99 | pouch 🧀
        Meadow & Vale: {Sharp Cheddar, Colby Jack} Block | 8 oz 3.79 | pack 🧀
        Meadow & Vale: String Cheese | 12 ct 5.49 (card 4.49) | bag 🧀
        Dunmore: Cream Cheese | 8 oz 2.49 | tub 🥯
        Dunmore: {Small Curd, Low Fat} Cottage Cheese | 16 oz 3.29 | tub 🥛`,
    },
    'Cheese/Fine Cheese': {
      description: 'From makers we know by name. Let it come to room temperature before you serve it.',
      nutrition: 'cheese',
      ingredients: 'Pasteurized milk, cheese cultures, salt, enzymes.',
      warnings: 'Contains milk.',
      flags: 'gluten_free',
      products: `
        Alpenrast: {Brie, Camembert} | 8 oz 7.99 | box 🧀
        Alpenrast: Aged Gouda | per lb 15.99 ~0.5 | 🧀
        Alpenrast: Blue Cheese | 5 oz 5.49 | tub 🧀 | few`,
    },
    Yogurt: {
      description: 'Thick, strained and tangy, with live cultures and nothing odd.',
      nutrition: 'yogurt',
      ingredients: 'Cultured pasteurized milk, {it}, live active cultures.',
      warnings: 'Contains milk.',
      flags: 'gluten_free vegetarian',
      products: `
        Meadow & Vale: {Plain 🥛, Vanilla 🍦, Strawberry 🍓, Blueberry 🫐, Peach 🍑} Greek Yogurt | 5.3 oz 1.49 (10 for 10), 32 oz 5.49 | tub 🥛
        Meadow & Vale: Nonfat Greek Yogurt | 32 oz 5.49 | tub 🥛 | fat_free low_fat
        Oatfolk: Coconut Yogurt | 5.3 oz 1.99 | tub 🥥 | vegan -vegetarian`,
    },
    'Eggs & Butter': {
      description: 'The quiet heroes of every kitchen.',
      nutrition: 'egg',
      flags: 'gluten_free vegetarian',
      products: `
        Dunmore: Large Eggs | 12 ct 3.29 (card 2.49), 18 ct 4.79 | box 🥚 | max=4
        Dunmore Organics: Free-Range Eggs | 12 ct 5.99 | box 🥚 | organic
        Meadow & Vale: {Salted, Unsalted} Butter | 16 oz 4.99 (2 for 8) | pack 🧈 | nutrition=butter`,
    },
  },
};
