/*
 * Defines the beer and wine shelves as text that `assortment.ts` parses while it is loaded. A line
 * with an invalid size or price throws there, so the import fails.
 */
import type { Department } from './department';

const LAW = 'You must be 21 or older. Alcohol can harm an unborn child and impairs your ability to drive.';

/**
 * The first beer line yields eight products: four varieties in two sizes. Only the 6 ct ones get
 * the card deal of 899 cents, since a deal belongs to the size right before it.
 */
export const alcohol: Department = {
  name: 'Beer & Wine',
  aisle: 'Aisle 12',
  icon: '🍷',
  kind: 'alcohol',
  shelves: {
    Beer: {
      description: 'Brewed nearby, sold cold. Please have your ID ready at the handover.',
      warnings: LAW,
      flags: 'deposit',
      products: `
        Stonebarrow: {Pale Ale, Lager, Hazy IPA, Stout} | 6 ct 10.99 (card 8.99), 12 ct 18.99 | pack 🍺
        Stonebarrow: Non-Alcoholic Lager | 6 ct 8.99 | pack 🍺
        Pippin Lane: Hard Cider | 6 ct 10.49 | pack 🍎`,
    },
    Wine: {
      description: 'Chosen by our buyers from small estates. Please have your ID ready at the handover.',
      warnings: LAW,
      products: `
        Vallombra: {Cabernet Sauvignon 🍇, Pinot Noir 🍇, Chardonnay 🍏, Pinot Grigio 🍐} | 750 ml 12.99 (9.99) | wine 🍷
        Vallombra: Rosé | 750 ml 11.99 | wine 🌹 | low
        Clos Mirelle: {Brut 🥂, Rosé 🌸} Sparkling Wine | 750 ml 16.99 | wine 🥂`,
    },
  },
};
