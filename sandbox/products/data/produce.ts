/*
 * Supplies the fruit and vegetable department as one constant, the first entry of the list in
 * index.ts. Its shelves fall into two groups, Fresh Fruit and Fresh Vegetables, given by the part
 * of the key before the slash. That prefix is repeated in each key, so a new shelf has to spell it
 * exactly the same to join its group. Shelf texts, flags and nutrition keys describe what the
 * goods share, and the product lines hold the rest.
 */
import type { Department } from './department';

/**
 * Every shelf here sets gluten_free and vegan, so a line only states how it differs: the salad
 * kits write -vegan vegetarian, and organic goods add organic. Sizes are separated by commas, and
 * a price in parentheses belongs to the size just before it. For Russet Potatoes, 2.99 therefore
 * goes with the 5 lb bag at 3.99 and not with the loose ones at 0.99 per lb. Most lines have an
 * icon alone in the third field; tub, bag and tray are the package words used. The nutrition keys
 * fruit, berries, greens and vegetable must exist in nutrition.ts, where an unknown key throws.
 */
export const produce: Department = {
  name: 'Fruits & Vegetables',
  aisle: 'Produce',
  icon: '🥬',
  kind: 'food',
  shelves: {
    'Fresh Fruit/Apples & Pears': {
      description: 'Crisp, juicy and picked ripe. Good out of hand, in a salad or under a crumble.',
      nutrition: 'fruit',
      ingredients: '{name}.',
      flags: 'gluten_free vegan',
      products: `
        {Gala, Fuji, Honeycrisp} Apples | each 0.89 (0.69), 3 lb bag 4.99 | 🍎
        Granny Smith Apples | each 0.79, 3 lb bag 4.49 (card 3.49) | 🍏
        Dunmore Organics: Gala Apples | 2 lb bag 4.79 | 🍎 | organic
        {Bartlett, Anjou} Pears | each 0.85 | 🍐`,
    },
    'Fresh Fruit/Bananas & Tropical': {
      description: 'Sunny fruit from warm places. Let it ripen on the counter, then keep it cool.',
      nutrition: 'fruit',
      ingredients: '{name}.',
      flags: 'gluten_free vegan',
      products: `
        Bananas | each 0.25 | 🍌
        Organic Bananas | each 0.35 | 🍌 | organic
        Golden Pineapple | each 3.49 (2.50) | 🍍
        Mango | each 1.25 (4 for 4) | 🥭
        Kiwifruit | each 0.69, 1 lb pack 3.49 | 🥝
        Coconut | each 2.99 | 🥥 | few
        Hass Avocado | each 1.29 (4 for 5), 4 ct bag 4.99 | 🥑`,
    },
    'Fresh Fruit/Berries & Grapes': {
      description: 'Sweet and delicate. Rinse just before eating, and they keep for days.',
      nutrition: 'berries',
      ingredients: '{name}.',
      flags: 'gluten_free vegan',
      products: `
        Strawberries | 16 oz 3.99 (2 for 5), 32 oz 6.99 | 🍓
        Organic Strawberries | 16 oz 5.99 | 🍓 | organic
        Blueberries | 6 oz 3.49 (card 2.49), 18 oz 6.99 | 🫐
        Organic Blueberries | 6 oz 4.99 | 🫐 | organic low
        {Red, Green} Seedless Grapes | per lb 2.99 ~2 (1.99) | 🍇
        Sweet Cherries | per lb 5.99 ~1 | 🍒 | few`,
    },
    'Fresh Fruit/Citrus': {
      description: 'Bright, full of juice and heavy for its size.',
      nutrition: 'fruit',
      ingredients: '{name}.',
      flags: 'gluten_free vegan',
      products: `
        Navel Oranges | each 0.99, 4 lb bag 5.99 (4.99) | 🍊
        Clementines | 3 lb bag 5.99 (card 4.99) | 🍊
        Lemons | each 0.69, 2 lb bag 3.99 | 🍋
        Limes | each 0.49 (3 for 1) | 🍈`,
    },
    'Fresh Fruit/Melons & Stone Fruit': {
      description: 'Fragrant fruit that is at its best the day it is cut.',
      nutrition: 'fruit',
      ingredients: '{name}.',
      flags: 'gluten_free vegan',
      products: `
        Seedless Watermelon | each 6.99 (4.99) | 🍉 | max=4
        {Honeydew, Cantaloupe} Melon | each 3.99 | 🍈
        {Yellow, White} Peaches | each 1.19 | 🍑 | out`,
    },
    'Fresh Vegetables/Salad & Greens': {
      description: 'Washed, tender leaves for salads, sandwiches and quick sautés.',
      nutrition: 'greens',
      ingredients: '{name}.',
      flags: 'gluten_free vegan',
      products: `
        {Romaine, Green Leaf, Iceberg} Lettuce | each 2.29 | 🥬
        Dunmore Organics: Baby {Spinach, Arugula, Kale} | 5 oz 3.99, 10 oz 5.99 | tub 🥬 | organic
        Sprig & Stem: {Caesar 🥗, Southwest 🌽, Harvest 🥕} Salad Kit | 12 oz 4.49 (card 3.49) | bag 🥗 | -vegan vegetarian
        Broccoli Crowns | per lb 1.99 ~0.6 | 🥦
        Fresh {Basil, Cilantro, Mint, Parsley} | 0.75 oz 2.29 | 🌿`,
    },
    'Fresh Vegetables/Roots & Onions': {
      description: 'Kitchen staples that keep well in a cool, dark place.',
      nutrition: 'vegetable',
      ingredients: '{name}.',
      flags: 'gluten_free vegan',
      products: `
        Carrots | 1 lb bag 1.29, 2 lb bag 2.29 | 🥕
        Organic Carrots | 2 lb bag 2.99 | 🥕 | organic
        Russet Potatoes | per lb 0.99 ~0.6, 5 lb bag 3.99 (2.99) | 🥔
        Sweet Potatoes | per lb 1.29 ~0.75 | 🍠
        {Yellow, Red, Sweet} Onions | per lb 1.19 ~0.5, 3 lb bag 2.99 | 🧅
        Garlic | each 0.79, 3 ct 1.99 | 🧄
        Fresh Ginger | per lb 3.99 ~0.25 | 🫚`,
    },
    'Fresh Vegetables/Tomatoes, Peppers & More': {
      description: 'Color for the plate, from our growers to the shelf within days.',
      nutrition: 'vegetable',
      ingredients: '{name}.',
      flags: 'gluten_free vegan',
      products: `
        {Roma, Vine} Tomatoes | per lb 1.99 ~0.3 | 🍅
        Cherry Tomatoes | 10 oz 2.99 (2 for 5) | tray 🍅
        Green Bell Pepper | each 0.99 | 🫑
        Jalapeño Peppers | per lb 1.99 ~0.1 | 🌶️
        Cucumber | each 0.89 | 🥒
        Eggplant | each 1.99 | 🍆
        Sweet Corn | each 0.75 (5 for 3) | 🌽
        Sugar Snap Peas | 8 oz 3.49 | 🫛 | low
        {White, Cremini} Mushrooms | 8 oz 2.49 | 🍄`,
    },
  },
};
