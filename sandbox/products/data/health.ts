/*
 * Defines care products and medicine. The flags used here only concern stock and limits per cart,
 * so none of these products has tags.
 */
import type { Department } from './department';

/**
 * `out` marks the sunscreen as out of stock in the home store, but parsing keeps it in the
 * assortment like any other product. "Vitamin {C, D}" yields two products, "Vitamin C" and
 * "Vitamin D", each with the deal of 699 cents.
 */
export const health: Department = {
  name: 'Health & Beauty',
  aisle: 'Aisle 18',
  icon: '🧴',
  kind: 'other',
  shelves: {
    'Oral Care': {
      description: 'Recommended by people who like to smile.',
      products: `
        Mossmint: {Whitening ✨, Sensitive 🦷, Kids 🍓} Toothpaste | 4 oz 3.99 (2 for 7) | tube 🦷
        Mossmint: Soft Toothbrush | 2 ct 4.49 | pack 🪥
        Mossmint: Mouthwash | 33 oz 6.49 (card 4.99) | bottle 🌿`,
    },
    'Hair & Body': {
      description: 'Gentle formulas without the long words.',
      warnings: 'For external use only.',
      products: `
        Fernlight: {Moisture 💧, Volume 🫧, Repair 🥥} Shampoo | 13 oz 5.99 (card 4.49) | bottle 🫧
        Fernlight: {Moisture 💧, Repair 🥥} Conditioner | 13 oz 5.99 | bottle 💧
        Fernlight: Body Wash, {Citrus 🍊, Oat 🌾} | 18 oz 6.49 | bottle 🧼
        Fernlight: Bar Soap | 4 ct 4.99 | box 🧼
        Fernlight: Sunscreen SPF 50 | 6 oz 9.99 | tube ☀️ | out`,
    },
    'Medicine Cabinet': {
      description: 'For the day when you would rather stay in bed.',
      warnings: 'Read the label before use. Keep out of reach of children.',
      products: `
        Wellbury: {Pain Relief, Allergy Relief 🌼, Cold & Flu 🍵} Tablets | 24 ct 7.99 | box 💊 | max=3
        Wellbury: Vitamin {C 🍊, D ☀️} | 100 ct 8.99 (6.99) | bottle 💊
        Wellbury: Adhesive Bandages | 40 ct 3.99 | box 🩹`,
    },
  },
};
