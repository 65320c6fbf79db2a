/*
 * Supplies the pantry department as one constant, which index.ts places between frozen and
 * breakfast. Shelves carry what their products share, and single lines add to it or take something
 * back. Some shelf keys have two levels divided by a slash, so both pasta and rice sit under the
 * same first part, while Baking and others have one level. Offers in offers.ts refer to goods from
 * here by category and by parts of names, which ties the wording of this text to them.
 */
import type { Department } from './department';

/**
 * Offer 505 asks for the category Pasta together with a name containing pasta sauce, and offer 503
 * gives away a salsa, so renaming those goods can detach them from their offers. A price such as
 * 10 for 8 is the total for that many: ten cans at 0.99 would cost 9.90. Soy Sauce writes
 * -gluten_free because its shelf sets gluten_free for everything on it. The braces, also in
 * {name}, are literal characters; a dollar sign right before one inside a product block would
 * start an interpolation and change the string.
 */
export const pantry: Department = {
  name: 'Pantry',
  aisle: 'Aisle 5',
  icon: '🥫',
  kind: 'food',
  shelves: {
    'Pasta, Rice & Grains/Pasta': {
      description: 'Bronze-cut, so that the sauce holds on.',
      nutrition: 'pasta',
      ingredients: 'Durum wheat semolina, water.',
      instructions: 'Boil in plenty of salted water for 9 to 11 minutes.',
      warnings: 'Contains wheat.',
      flags: 'vegan',
      products: `
        Nonna Belluzi: {Spaghetti, Penne, Fusilli, Farfalle} | 16 oz 1.89 (4 for 5) | box 🍝
        Nonna Belluzi: Gluten Free Penne | 12 oz 3.49 | box 🍝 | gluten_free
        Dunmore: Elbow Macaroni | 16 oz 1.25, 32 oz 2.25 | bag 🍝`,
    },
    'Pasta, Rice & Grains/Rice & Grains': {
      description: 'Sorted, clean and fragrant.',
      nutrition: 'rice',
      ingredients: '{name}.',
      instructions: 'Rinse, then simmer covered with twice as much water until tender.',
      flags: 'vegan gluten_free',
      products: `
        Dunmore: {Long Grain White, Brown} Rice | 2 lb 2.29, 5 lb 4.99 | bag 🍚
        Jade Lantern: {Jasmine, Basmati} Rice | 2 lb 4.99 | bag 🍚
        Dunmore Organics: Quinoa | 12 oz 4.79 | pouch 🌾 | organic`,
    },
    'Canned Goods/Beans & Vegetables': {
      description: 'Picked and packed the same day.',
      nutrition: 'beans',
      ingredients: '{name}, water, sea salt.',
      flags: 'vegan gluten_free',
      products: `
        Dunmore: {Black, Kidney, Pinto, Garbanzo} Beans | 15 oz 0.99 (10 for 8) | can 🫘
        Dunmore Organics: Black Beans | 15 oz 1.59 | can 🫘 | organic
        Dunmore: {Sweet Corn 🌽, Green Beans 🫛, Peas 🫛} | 15 oz 0.99 | can 🌽
        Nonna Belluzi: {Diced, Crushed, Whole Peeled} Tomatoes | 28 oz 2.49 (2 for 4) | can 🍅`,
    },
    'Canned Goods/Soup & Fish': {
      description: 'A good lunch that waits in the cupboard.',
      nutrition: 'soup',
      instructions: 'Heat gently. Do not boil.',
      products: `
        Copper Ladle: {Chicken Noodle 🍗, Tomato 🍅, Minestrone 🥕, Clam Chowder 🦪} Soup | 18 oz 2.99 (card 2.19) | can 🍲
        Tern & Tide: Tuna in {Water, Olive Oil 🫒} | 5 oz 1.49 (4 for 5) | can 🐟 | gluten_free
        Copper Ladle: {Chicken 🍗, Vegetable 🥕} Broth | 32 oz 2.79 | carton 🍲 | fat_free`,
    },
    'Sauces & Condiments': {
      description: 'Small jars that make the dish.',
      nutrition: 'sauce',
      flags: 'gluten_free vegetarian',
      products: `
        Nonna Belluzi: {Marinara, Tomato Basil 🌿, Roasted Garlic 🧄} Pasta Sauce | 24 oz 3.99 | jar 🍅 | vegan
        Dunmore: Tomato Ketchup | 20 oz 2.49 | bottle 🍅 | vegan
        Dunmore: {Yellow, Dijon} Mustard | 12 oz 1.99 | bottle 🌭 | vegan
        Dunmore: Mayonnaise | 30 oz 4.49 (card 3.49) | jar 🥚
        Casa Marisol: {Mild, Medium, Hot 🌶️} Salsa | 16 oz 3.49 | jar 🍅 | vegan fat_free
        Jade Lantern: Soy Sauce | 15 oz 2.99 | bottle 🍣 | vegan -gluten_free
        Casa Marisol: Hot Sauce | 5 oz 2.29 | bottle 🌶️ | vegan`,
    },
    'Oil, Vinegar & Spices': {
      description: 'The first thing in the pan.',
      nutrition: 'oil',
      ingredients: '{name}.',
      flags: 'vegan gluten_free sugar_free',
      products: `
        Vallombra: Extra Virgin Olive Oil | 17 oz 9.99 (7.99), 33 oz 16.99 | bottle 🫒
        Dunmore: {Canola, Vegetable} Oil | 48 oz 4.99 | bottle 🌻
        Vallombra: Balsamic Vinegar | 8 oz 4.49 | bottle 🍇
        Dunmore: {Sea Salt 🧂, Black Pepper, Cinnamon, Paprika 🌶️} | 3 oz 2.99 | jar 🧂`,
    },
    Baking: {
      description: 'Everything that turns a wet afternoon into cake.',
      nutrition: 'flour',
      ingredients: '{name}.',
      flags: 'vegetarian',
      products: `
        Larkspur Mill: {All-Purpose, Bread, Whole Wheat} Flour | 5 lb 4.49 | bag 🌾 | vegan
        Dunmore: {Granulated, Brown, Powdered} Sugar | 4 lb 3.79 | bag 🍬 | vegan gluten_free
        Larkspur Mill: {Yellow, Chocolate 🍫} Cake Mix | 15 oz 1.99 (5 for 8) | box 🍰
        Hazelcroft: {Semi-Sweet, Milk} Chocolate Chips | 12 oz 3.49 | pouch 🍫 | gluten_free
        Dunmore: Vanilla Extract | 2 oz 7.99 | bottle 🌼 | vegan gluten_free`,
    },
  },
};
