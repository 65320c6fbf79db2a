/*
 * Defines the frozen food. Shelf names only need to be unique within the department, because a
 * category is looked up by name among the children of its parent.
 */
import type { Department } from './department';

/**
 * The variety takes the place of the braces in the name: "Oat Milk {Vanilla, Salted Caramel}
 * Frozen Dessert" becomes "Oat Milk Vanilla Frozen Dessert". The first line of a shelf also
 * decides the icon of its category, so the order of lines matters beyond the ids: ahead of the ice
 * cream, Fudge Bars would give the category a chocolate icon. "5 for 7" sells five bags of
 * vegetables for 700 cents instead of 895.
 */
export const frozen: Department = {
  name: 'Frozen',
  aisle: 'Aisle 14',
  icon: '🍨',
  kind: 'food',
  shelves: {
    'Ice Cream & Treats': {
      description: 'Churned slowly, so that there is more cream than air.',
      nutrition: 'icecream',
      ingredients: 'Cream, milk, sugar, {it}, egg yolks.',
      warnings: 'Contains milk and eggs. May contain tree nuts.',
      flags: 'vegetarian gluten_free',
      products: `
        Wobbly Moose: {Vanilla 🍦, Chocolate 🍫, Strawberry 🍓, Mint Chip 🌿, Cookie Dough 🍪} Ice Cream | 16 oz 5.49 (2 for 8), 48 oz 6.99 | tub 🍨
        Wobbly Moose: Fudge Bars | 6 ct 5.99 | box 🍫
        Oatfolk: Oat Milk {Vanilla 🍦, Salted Caramel 🍮} Frozen Dessert | 16 oz 5.99 | tub 🍨 | vegan
        Dunmore: Fruit Pops | 12 ct 4.49 (card 3.49) | box 🍓 | vegan fat_free`,
    },
    'Pizza & Meals': {
      description: 'From freezer to table in minutes, with vegetables you can see.',
      nutrition: 'pizza',
      instructions: 'Bake from frozen at 425 °F until golden. Ovens vary: keep an eye on it.',
      products: `
        Nonna Belluzi: {Four Cheese 🧀, Pepperoni 🍕, Vegetable 🫑} Pizza | 18 oz 7.49 (2 for 12) | box 🍕
        Nonna Belluzi: {Beef, Spinach} Lasagna | 19 oz 6.99 | box 🍝
        Jade Lantern: {Chicken 🍗, Pork, Vegetable 🥬} Dumplings | 16 oz 6.49 | bag 🥟
        Casa Marisol: {Bean & Cheese, Beef} Burrito | 5 oz 1.79 | pack 🌯`,
    },
    'Vegetables & Fruit': {
      description: 'Frozen within hours of the harvest.',
      nutrition: 'vegetable',
      ingredients: '{name}.',
      flags: 'vegan gluten_free',
      products: `
        Dunmore: Frozen {Peas 🫛, Corn 🌽, Broccoli 🥦, Green Beans 🫛} | 12 oz 1.79 (5 for 7) | bag 🫛
        Dunmore Organics: Frozen {Blueberries 🫐, Mango 🥭, Strawberries 🍓} | 16 oz 5.99 | pouch 🫐 | organic
        Dunmore: {Crinkle Cut, Sweet Potato} Fries | 28 oz 4.29 | bag 🍟`,
    },
    'Breakfast & Bread': {
      description: 'For mornings that start too early.',
      nutrition: 'pastry',
      flags: 'vegetarian',
      products: `
        Old Quarry: {Buttermilk, Blueberry 🫐} Waffles | 10 ct 3.49 (card 2.79) | box 🧇
        Old Quarry: Mini Pancakes | 14 oz 4.29 | bag 🥞`,
    },
  },
};
