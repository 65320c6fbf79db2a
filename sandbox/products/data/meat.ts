/*
 * Supplies the meat and fish department as one constant that index.ts puts second in its list.
 * Each shelf sets the texts, flags and nutrition key that its products have in common, and the
 * product lines add names, sizes, prices and exceptions. Nothing runs here apart from building the
 * object.
 */
import type { Department } from './department';

/**
 * Shared by the beef, poultry and pork shelves, so an edit changes the warning on all three. The
 * fish shelf has its own text, which also names the allergens.
 */
const COOK = 'Keep refrigerated. Cook thoroughly, and wash hands and boards after handling raw food.';

/**
 * The nutrition values beef, poultry, pork and fish are keys of the table in nutrition.ts. The
 * value in config=steak is likewise a key in options.ts, where it stands for a mandatory choice of
 * cut with 1 inch as the default; renaming either side breaks the match. Entries priced per lb
 * have a number after a tilde, as in 13.99 ~0.9, while packs of a fixed size go without it.
 */
export const meat: Department = {
  name: 'Meat & Seafood',
  aisle: 'Butcher & Fish Counter',
  icon: '🥩',
  kind: 'food',
  shelves: {
    Beef: {
      description: 'Hand-cut by our butchers every morning, well marbled and never pre-frozen.',
      nutrition: 'beef',
      ingredients: 'Beef.',
      instructions: 'Take it out of the fridge 30 minutes before cooking. Rest it for 5 minutes before you slice.',
      warnings: COOK,
      flags: 'gluten_free',
      products: `
        Dunmore: Ground Beef, {80%, 90%} Lean | 1 lb 5.99 (4.99), 3 lb 15.99 | tray 🥩
        {Ribeye, New York Strip, Sirloin} Steak | per lb 13.99 ~0.9 (10.99) | 🥩 | config=steak
        Chuck Roast | per lb 7.99 ~3 | 🥩
        Dunmore Organics: Grass-Fed Ground Beef | 1 lb 8.99 | tray 🥩 | organic few
        Dunmore: Beef Burger Patties | 4 ct 8.49 (card 6.99) | tray 🍔`,
    },
    'Chicken & Turkey': {
      description: 'Raised without antibiotics and air-chilled, so that you pay for meat and not for water.',
      nutrition: 'poultry',
      ingredients: 'Chicken.',
      instructions: 'Cook to 165 °F in the thickest part.',
      warnings: COOK,
      flags: 'gluten_free low_fat',
      products: `
        Boneless Chicken Breasts | per lb 4.49 ~0.6 (2.99) | 🍗
        Chicken {Thighs, Drumsticks, Wings} | per lb 2.79 ~0.4 | 🍗
        Dunmore Organics: Whole Chicken | per lb 3.99 ~4 | 🍗 | organic
        Dunmore: Ground Turkey | 1 lb 5.49 (card 4.49) | tray 🦃
        Frozen Whole Turkey | per lb 1.99 ~14 | 🦃 | out max=2`,
    },
    'Pork & Bacon': {
      description: 'Slow-smoked or simply fresh, from small family farms.',
      nutrition: 'pork',
      ingredients: 'Pork, salt, cane sugar, celery powder.',
      warnings: COOK,
      flags: 'gluten_free',
      products: `
        Bone-In Pork Chops | per lb 4.29 ~0.6 | 🥩
        Pork Tenderloin | per lb 5.49 ~1.2 | 🍖
        Smokehollow: {Classic, Thick-Cut, Maple} Bacon | 12 oz 6.99 (2 for 11), 24 oz 12.49 | pack 🥓
        Smokehollow: {Mild, Hot} Italian Sausage | 16 oz 5.49 | tray 🌭
        Smokehollow: Spiral Ham | per lb 3.49 ~8 | 🍖 | max=2`,
    },
    'Fish & Shellfish': {
      description: 'Landed fast and kept on ice. Ask at the counter what came in today.',
      nutrition: 'fish',
      ingredients: '{name}.',
      instructions: 'Cook until the flesh flakes easily with a fork.',
      warnings: 'Contains fish or shellfish. Keep refrigerated.',
      flags: 'gluten_free low_fat',
      products: `
        Atlantic Salmon Fillet | per lb 11.99 ~0.5 (8.99) | 🍣
        {Cod, Tilapia} Fillet | per lb 9.49 ~0.4 | 🐟
        Tern & Tide: {Raw, Cooked} Shrimp | 16 oz 11.99 (card 8.99), 32 oz 21.99 | bag 🍤
        Live Lobster | per lb 14.99 ~1.5 | 🦞 | few
        Tern & Tide: Lump Crab Meat | 8 oz 16.99 | tub 🦀
        Fresh Oysters | each 1.25 | 🦪`,
    },
  },
};
