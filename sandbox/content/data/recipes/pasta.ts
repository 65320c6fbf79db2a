/** `index.ts` describes the format. */
export const pasta = `
Spaghetti with Roasted Tomatoes 🍝 | 10 + 25 min | serves 4 | 480 kcal | vegan vegetarian
A tray of tomatoes does all the work.
1 lb spaghetti [Spaghetti]; 2 cups cherry tomatoes [Cherry Tomatoes]; 4 cloves garlic [Garlic]; ¼ cup olive oil [Extra Virgin Olive Oil]; A handful of basil [Fresh Basil]
Heat the oven to 425 °F. Put the tomatoes and the unpeeled garlic on a tray with the oil and a good pinch of salt.
Roast for 20 minutes, until the tomatoes burst and the garlic is soft.
Meanwhile cook the spaghetti in plenty of salted water. Keep a cup of the water.
Squeeze the garlic out of its skin, crush it into the tomatoes, and toss everything with the spaghetti and a splash of the water.
Tear the basil over it and serve at once.

Penne with Sausage and Greens 🍝 | 10 + 20 min | serves 4 | 620 kcal | | option Spinach Lasagna
Bitter leaves and hot sausage get along very well.
12 oz penne [Penne]; 1 lb hot Italian sausage [Hot Italian Sausage]; 5 oz baby kale [Baby Kale]; 3 cloves garlic [Garlic]; ½ cup heavy cream [Heavy Cream]; Grated Gouda [Aged Gouda]
Cook the penne in salted water until they are just firm.
Take the sausage out of its skin and brown it in a wide pan, breaking it up as it cooks.
Add the sliced garlic, and a minute later the kale. Stir until it wilts.
Pour in the cream, let it bubble for 2 minutes, then fold in the drained penne.
Finish with cheese and black pepper.

Baked Macaroni and Cheese 🥘 | 15 + 35 min | serves 6 | 590 kcal | vegetarian
Crisp on top, and nobody leaves the corner pieces.
1 lb elbow macaroni [Elbow Macaroni]; 4 tbsp butter [Unsalted Butter]; ¼ cup flour [All-Purpose Flour]; 3 cups whole milk [Whole Milk]; 4 cups shredded cheddar [Cheddar Shredded Cheese]; 1 tsp Dijon mustard [Dijon Mustard]
Heat the oven to 375 °F and butter a deep dish.
Boil the macaroni 2 minutes less than the package says.
Melt the butter, stir in the flour, and cook it for a minute. Whisk in the milk, little by little, and simmer until it coats a spoon.
Off the heat, stir in the mustard and three quarters of the cheese.
Fold in the macaroni, fill the dish, and scatter the rest of the cheese over it.
Bake for 25 minutes. Let it stand for 5 before you cut into it.

Weeknight Bolognese 🍝 | 15 + 45 min | serves 6 | 560 kcal | | kit Beef Lasagna
Make twice as much. It freezes like a dream.
1 lb ground beef [Ground Beef, 90% Lean]; 1 onion [Yellow Onions]; 2 carrots [Carrots]; 28 oz crushed tomatoes [Crushed Tomatoes]; ½ cup whole milk [Whole Milk]; 1 lb spaghetti [Spaghetti]
Chop the onion and the carrots finely and soften them in oil for 10 minutes.
Turn up the heat, add the beef, and brown it well.
Pour in the milk and let it cook away. That is what makes the meat tender.
Add the tomatoes and simmer on a low heat for 30 minutes. Season with salt and pepper.
Cook the spaghetti, drain them, and toss them with half of the sauce. The other half goes on top.

Lemon Shrimp Farfalle 🍤 | 10 + 15 min | serves 4 | 510 kcal |
On the table before anybody asks when dinner is.
12 oz farfalle [Farfalle]; 1 lb raw shrimp [Raw Shrimp]; 2 lemons [Lemons]; 3 tbsp butter [Salted Butter]; 1 cup frozen peas [Frozen Peas]; Parsley [Fresh Parsley]
Boil the farfalle. Throw the peas in for the last minute.
Fry the shrimp in the butter, a minute on each side, until they are pink.
Add the zest and the juice of the lemons.
Toss with the drained farfalle, a little of their water, and the chopped parsley.

Creamy Mushroom Fusilli 🍝 | 10 + 20 min | serves 4 | 540 kcal | vegetarian
Let the mushrooms be until they are brown. Patience is the recipe.
12 oz fusilli [Fusilli]; 1 lb cremini mushrooms [Cremini Mushrooms]; 1 onion [Yellow Onions]; ¾ cup half & half [Half & Half Cream]; 2 tbsp butter [Unsalted Butter]; Parsley [Fresh Parsley]
Slice the mushrooms and fry them in the butter, without stirring, for 5 minutes. Then stir, and fry them for 5 more.
Add the chopped onion and cook until it is soft.
Pour in the half & half and simmer while the fusilli boil.
Mix, thin the sauce with some of the water, and scatter parsley over it.

Gluten Free Penne alla Norma 🍆 | 15 + 30 min | serves 4 | 450 kcal | vegan vegetarian gluten_free
Sicily in a bowl, without the wheat.
12 oz gluten free penne [Gluten Free Penne]; 2 eggplants [Eggplant]; 24 oz tomato basil sauce [Tomato Basil Pasta Sauce]; ¼ cup olive oil [Extra Virgin Olive Oil]; Basil [Fresh Basil]
Cut the eggplants into cubes, salt them, and leave them for 10 minutes. Pat them dry.
Fry them in the oil until they are deeply golden on all sides.
Add the sauce and simmer for 10 minutes.
Cook the penne, drain them well, and fold them in with torn basil.

Tuna Pantry Spaghetti 🍝 | 5 + 15 min | serves 4 | 500 kcal |
For the evening when there is nothing in the house.
1 lb spaghetti [Spaghetti]; 2 cans tuna in olive oil [Tuna in Olive Oil]; 3 cloves garlic [Garlic]; 1 lemon [Lemons]; 14 oz diced tomatoes [Diced Tomatoes]
Put the spaghetti on.
Warm the garlic in the oil of the tuna, add the tomatoes, and cook for 8 minutes.
Stir in the tuna and the zest of the lemon.
Toss with the spaghetti and squeeze the lemon over it.
`;
