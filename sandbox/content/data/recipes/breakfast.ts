/**
 * Holds the breakfast recipes as one text, with a blank line between recipes. A block's first line
 * gives name, icon, preparation plus cooking minutes, servings, calories and space-separated tags
 * between vertical bars. An introduction, the ingredients, and one line for each step follow.
 * Semicolons separate the ingredients because product names in brackets may contain commas, as in
 * [Oat Milk, Original]. The burritos have no tags but keep the last bar, so the fields stay in
 * place. The overnight oats count 5 + 0 minutes, without the night in the fridge.
 */
export const breakfast = `
Banana Oat Pancakes 🥞 | 5 + 10 min | serves 2 | 340 kcal | vegetarian sugar_free | option Buttermilk Pancake Mix
Three things, one bowl, no sugar.
2 ripe bananas [Bananas]; 1 cup rolled oats [Old-Fashioned Oats]; 2 eggs [Large Eggs]; Butter for the pan [Unsalted Butter]
Blend bananas, oats, and eggs until they are smooth. Let the batter stand for 2 minutes.
Fry small pancakes in butter on a gentle heat, 2 minutes on each side.

Avocado Toast with a Soft Egg 🥑 | 5 + 7 min | serves 2 | 370 kcal | vegetarian
Seven minutes is the number to remember.
2 slices sourdough [Sourdough Boule]; 1 avocado [Hass Avocado]; 2 eggs [Large Eggs]; 1 lemon [Lemons]; Sea salt [Sea Salt]
Boil the eggs for 7 minutes and cool them under running water.
Crush the avocado with lemon juice and salt.
Toast the bread, spread it thickly, and lay the halved eggs on top.

Spinach and Cheddar Frittata 🍳 | 10 + 20 min | serves 4 | 290 kcal | vegetarian gluten_free
Cold from the fridge it makes a fine sandwich.
8 eggs [Large Eggs]; 5 oz spinach [Baby Spinach]; 1 cup cheddar [Cheddar Shredded Cheese]; 1 onion [Yellow Onions]; ¼ cup whole milk [Whole Milk]
Heat the oven to 375 °F.
Soften the onion in a pan that may go into the oven, and wilt the spinach with it.
Whisk eggs, milk, and cheese, pour them over it, and stir once.
When the rim has set, bake for 12 minutes.

Overnight Oats with Berries 🥣 | 5 + 0 min | serves 2 | 310 kcal | vegetarian low_fat
Made by you last night, with love.
1 cup rolled oats [Old-Fashioned Oats]; 1 cup oat milk [Oat Milk, Original]; ½ cup Greek yogurt [Plain Greek Yogurt]; 6 oz blueberries [Blueberries]; 1 tbsp honey [Wildflower Honey]
Stir oats, milk, yogurt, and honey together in two jars.
Leave them in the fridge overnight.
Put the berries on top and take a spoon with you.

French Toast 🍞 | 10 + 15 min | serves 4 | 420 kcal | vegetarian
Stale bread is better. So is Sunday.
8 slices bread [White Bread]; 4 eggs [Large Eggs]; 1 cup whole milk [Whole Milk]; 1 tsp cinnamon [Cinnamon]; Maple syrup [Pure Maple Syrup]; Strawberries [Strawberries]
Whisk eggs, milk, and cinnamon in a wide dish.
Soak the bread for a minute on each side.
Fry it slowly in butter until it is golden, 3 minutes on each side.
Serve with syrup and strawberries.

Sausage Breakfast Burritos 🌯 | 15 + 15 min | serves 4 | 560 kcal |
Wrap them in foil and take them along.
8 oz mild sausage [Mild Italian Sausage]; 6 eggs [Large Eggs]; 4 flour tortillas [Flour Tortillas]; 1 cup cheddar [Cheddar Shredded Cheese]; Salsa [Hot Salsa]
Brown the sausage in small crumbs.
Pour the beaten eggs over it and stir slowly until they are just set.
Lay cheese, eggs, and salsa on warm tortillas, fold in the sides, and roll them up.
Toast them on their seam for a minute.

Green Morning Smoothie 🥤 | 5 + 0 min | serves 2 | 190 kcal | vegan vegetarian gluten_free low_fat
It tastes of mango. Nobody will know.
2 cups spinach [Baby Spinach]; 1 cup frozen mango [Frozen Mango]; 1 banana [Bananas]; 1½ cups oat milk [Oat Milk, Original]
Blend everything for a full minute.
Drink it before the color worries anybody.
`;
