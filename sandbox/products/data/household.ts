/*
 * Supplies the household department as one constant, with nothing computed here. Each shelf pairs
 * its texts with a block of product lines, which stays a plain string in this module. The list in
 * index.ts imports the constant and places it between alcohol and health.
 */
import type { Department } from './department';

/**
 * The compiler checks the fields around the product blocks but not the text inside them, so a slip
 * in a price or a bar goes unnoticed here. Each block starts with a line break and keeps its
 * indentation as part of the string. Where a word stands before the icon, such as roll, jug or
 * spray, it is a key of the table in packages.ts.
 */
export const household: Department = {
  name: 'Household',
  aisle: 'Aisle 16',
  icon: '🧻',
  kind: 'other',
  shelves: {
    'Paper & Bags': {
      description: 'Soft, strong and made of recycled fiber.',
      products: `
        Linnet: Paper Towels | 2 rolls 4.99, 6 rolls 11.99 (9.99) | roll 🧻
        Linnet: Toilet Paper | 6 rolls 6.99, 12 rolls 12.99 (card 10.49) | roll 🧻 | max=3
        Linnet: Facial Tissues | 3 ct 5.49 | box 🌸
        Linnet: Napkins | 200 ct 3.99 | pack 🍽️
        Sturdee: {Kitchen, Lawn} Trash Bags | 40 ct 9.49 | box 🗑️
        Sturdee: {Sandwich 🥪, Freezer 🧊} Bags | 50 ct 3.99 (2 for 7) | box 🥪
        Sturdee: {Foil, Plastic Wrap} | 75 ft 4.29 | box 🍗`,
    },
    Cleaning: {
      description: 'Cuts through grease, smells of lemon and is kind to rivers.',
      warnings: 'Keep out of reach of children. Avoid contact with eyes.',
      products: `
        Brightwick: {Lemon 🍋, Lavender} All-Purpose Cleaner | 32 oz 3.99 (card 2.99) | spray 🫧
        Brightwick: Dish Soap | 24 oz 3.49 (2 for 5) | bottle 🫧
        Brightwick: Dishwasher Tabs | 40 ct 12.99 | pouch 🍽️
        Brightwick: Glass Cleaner | 26 oz 3.79 | spray ✨
        Brightwick: Sponges | 6 ct 4.49 | pack 🧽
        Broom | each 12.99 | 🧹 | few`,
    },
    Laundry: {
      description: 'Clean at 30 degrees, gentle on skin.',
      warnings: 'Keep out of reach of children. Do not eat.',
      products: `
        Brightwick: {Fresh Linen 🌼, Free & Clear 💧} Laundry Detergent | 50 oz 8.99 (6.99), 100 oz 15.99 | jug 👕
        Brightwick: Dryer Sheets | 80 ct 4.99 | box 👕
        Brightwick: Stain Remover | 22 oz 4.79 | spray 👕`,
    },
    'Batteries & Bulbs': {
      description: 'So that the lights stay on.',
      products: `
        Glowell: {AA, AAA} Batteries | 8 ct 9.99 (card 7.99) | pack 🔋
        Glowell: LED Bulbs | 4 ct 8.99 | box 💡
        Glowell: Candles | 4 ct 5.99 | box 🕯️`,
    },
  },
};
