/*
 * Defines the baked goods as one text block per shelf, which `assortment.ts` splits into lines and
 * columns. Ingredients, warnings and the like are not copied into the products: each product
 * refers to its shelf object, so a change there applies to all products of the shelf.
 */
import type { Department } from './department';

/**
 * Shared by all four shelves, so an edit changes the warning of the whole department.
 */
const WHEAT = 'Contains wheat. Made in a bakery that also handles milk, eggs, soy and tree nuts.';

/**
 * A line without a colon has no brand, and a picture without a word before the icon has no
 * package: French Baguette has neither. Its tags are `vegetarian` from the shelf and `vegan` from
 * the line. "12 for 12" at the donuts becomes a deal of 1200 cents for 12 pieces, next to the
 * normal price of 129 cents for one.
 */
export const bakery: Department = {
  name: 'Bakery',
  aisle: 'Bakery',
  icon: '🥐',
  kind: 'food',
  shelves: {
    'Bread & Rolls': {
      description: 'Long-fermented dough, baked on stone until the crust sings.',
      nutrition: 'bread',
      ingredients: 'Wheat flour, water, yeast, salt.',
      warnings: WHEAT,
      flags: 'vegetarian',
      products: `
        Old Quarry: {White, Whole Wheat, Honey Oat, Multigrain} Bread | 20 oz 3.49 (2 for 5) | loaf 🍞
        Old Quarry: Gluten Free Bread | 14 oz 6.49 | loaf 🍞 | gluten_free
        French Baguette | each 2.49 (card 1.50) | 🥖 | vegan
        Sourdough Boule | each 5.49 | 🍞 | vegan low
        Old Quarry: {Hamburger 🍔, Hot Dog 🌭} Buns | 8 ct 2.99 | loaf 🍔
        Old Quarry: Flour Tortillas | 10 ct 3.29 | bag 🌯`,
    },
    'Bagels, Croissants & Muffins': {
      description: 'A good start into the morning. Warm them for a minute.',
      nutrition: 'pastry',
      ingredients: 'Wheat flour, butter, eggs, sugar, yeast, salt.',
      warnings: WHEAT,
      flags: 'vegetarian',
      products: `
        {Plain, Everything, Cinnamon Raisin} Bagel | each 1.19 | 🥯
        Butter Croissant | each 1.99, 4 ct 6.49 (5.49) | 🥐
        {Blueberry 🫐, Double Chocolate 🍫, Banana Nut 🍌} Muffins | 4 ct 5.99 (card 4.99) | tray 🧁
        {Glazed, Chocolate} Donut | each 1.29 (12 for 12) | 🍩`,
    },
    'Cakes & Pies': {
      description: 'Layered, filled and decorated by hand. Choose the size, the flavor and what we write on it.',
      nutrition: 'cake',
      ingredients: 'Sugar, wheat flour, eggs, butter, cream, cocoa, natural flavor.',
      warnings: WHEAT,
      flags: 'vegetarian',
      products: `
        Celebration Cake | each 24.99 | 🎂 | config=cake
        Photo Sheet Cake | each 39.99 | 🎂 | config=photoCake
        Cupcake Dozen | 12 ct 15.99 | 🧁 | config=cupcakes
        {Carrot, Red Velvet, Chocolate} Cake Slice | each 4.49 | 🍰
        {Apple, Pumpkin, Cherry} Pie | 24 oz 8.99 (6.99) | 🥧`,
    },
    Cookies: {
      description: 'Soft in the middle, crisp at the rim.',
      nutrition: 'cookie',
      ingredients: 'Wheat flour, sugar, butter, chocolate, eggs, salt.',
      warnings: WHEAT,
      flags: 'vegetarian',
      products: `
        {Chocolate Chip, Oatmeal Raisin, Peanut Butter} Cookies | 12 ct 5.49 | tray 🍪`,
    },
  },
};
