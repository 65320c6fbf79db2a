/*
 * Defines the drinks, from water to tea, in the text format that `Shelf` describes. The keys of
 * `shelves` are category paths, and their order counts: categories are numbered in the order in
 * which they first appear, and a category between department and shelf takes its icon from the
 * first shelf below it.
 */
import type { Department } from './department';

/**
 * Both "Coffee & Tea" paths share one parent category, because the second path finds the existing
 * one by name; a rename has to change both keys, or the parent splits in two. If the department
 * had the id 5, this parent would be its fourth category, 504, with Coffee as 50401 and Tea as
 * 50402. Only the text in braces is split into varieties, so the comma in "Orange Juice, {No Pulp,
 * Some Pulp}" stays in the name: "Orange Juice, No Pulp".
 */
export const beverages: Department = {
  name: 'Beverages',
  aisle: 'Aisle 11',
  icon: '🧃',
  kind: 'drinks',
  shelves: {
    Water: {
      description: 'Clear, cold and simple.',
      ingredients: 'Water, natural flavor.',
      flags: 'vegan gluten_free sugar_free fat_free',
      products: `
        Dunmore: Spring Water | 24 ct 4.49 (card 3.49), 1 gal 1.29 | pack 💧 | max=10 deposit
        Harbor Fern: {Plain, Lemon 🍋, Lime 🍈, Berry 🫐} Sparkling Water | 8 ct 4.99 | pack 💧 | deposit`,
    },
    'Soda & Mixers': {
      description: 'Real cane sugar, lively bubbles.',
      nutrition: 'soda',
      ingredients: 'Carbonated water, cane sugar, {it} extract, citric acid.',
      flags: 'vegan gluten_free fat_free',
      products: `
        Fizzwell: {Cola, Root Beer, Ginger Ale 🫚, Orange 🍊} Soda | 2 L 2.29 (4 for 6), 12 ct 7.49 (2 for 12) | bottle 🥤 | deposit
        Fizzwell: Diet Cola | 12 ct 7.49 (2 for 12) | pack 🥤 | sugar_free deposit
        Fizzwell: {Tonic Water, Club Soda} | 1 L 1.99 | bottle 🍸 | deposit`,
    },
    Juice: {
      description: 'Pressed, not from concentrate.',
      nutrition: 'juice',
      ingredients: '100% juice ({it}), ascorbic acid.',
      flags: 'vegan gluten_free fat_free',
      products: `
        Pippin Lane: Orange Juice, {No Pulp, Some Pulp} | 52 oz 4.49 (2 for 7) | carton 🍊
        Pippin Lane: {Apple 🍎, Cranberry 🍒, Grape 🍇} Juice | 64 oz 3.99 (card 2.99) | jug 🍎
        Pippin Lane: Lemonade | 52 oz 2.99 | jug 🍋
        Pippin Lane: {Apple 🍎, Fruit Punch 🍓} Juice Boxes | 8 ct 3.79 | box 🧃`,
    },
    'Coffee & Tea/Coffee': {
      description: 'Roasted weekly. Notes of cocoa, toasted nut and orange peel.',
      ingredients: 'Arabica coffee.',
      flags: 'vegan gluten_free sugar_free',
      products: `
        Kestrel & Crow: {House Blend, Dark Roast, Decaf} Ground Coffee | 12 oz 9.99 (7.99) | bag ☕
        Kestrel & Crow: Whole Bean {Espresso, Breakfast Blend} | 12 oz 10.99 | bag ☕
        Kestrel & Crow: {Medium, Dark} Roast Pods | 12 ct 8.99 (card 6.99), 32 ct 19.99 | box ☕
        Kestrel & Crow: Cold Brew | 32 oz 4.99 | bottle 🧋`,
    },
    'Coffee & Tea/Tea': {
      description: 'Whole leaves in plastic-free bags.',
      ingredients: '{name}.',
      flags: 'vegan gluten_free sugar_free',
      products: `
        Thimble & Thyme: {Green 🍵, Black 🫖, Chamomile 🌼, Peppermint 🌿} Tea | 20 ct 3.99 (2 for 6) | box 🫖
        Thimble & Thyme: {Sweet, Unsweetened} Iced Tea | 64 oz 2.99 | jug 🧋`,
    },
  },
};
