/**
 * Holds the Meatless recipes as one text, which `index.ts` parses and files under categories `[2,
 * 26]`. Tags are copied as they stand and none is derived from another, so a vegan dish has to
 * list `vegetarian` too, as the curry does. The last cell decides the meal kit shelf: "kit Take &
 * Bake Cheese Pizza" puts that pizza under `mealkit`, while "option Vegetable Dumplings" goes to
 * `mealkitOptions`. What stands before a bracket is free text, so "½ cup marinara" and a bare
 * "Basil" both work, but the name inside must match a product exactly or the import of `index.ts`
 * fails.
 */
export const meatless = `
Crispy Potatoes with Tomatoes 🥔 | 15 + 40 min | serves 4 | 380 kcal | vegan vegetarian gluten_free
Soft inside, loud outside.
2 lb russet potatoes [Russet Potatoes]; 10 oz cherry tomatoes [Cherry Tomatoes]; 1 head garlic [Garlic]; ¼ cup olive oil [Extra Virgin Olive Oil]; 5 oz arugula [Baby Arugula]
Boil the potatoes, cut into bites, for 8 minutes. Drain them and shake the pot, so that their edges get rough.
Heat the oven to 450 °F with the oil on a tray.
Spread the potatoes in the hot oil with the garlic and roast for 20 minutes.
Add the tomatoes and roast for 10 minutes more. Toss with the arugula.

Black Bean Quesadillas 🫓 | 10 + 15 min | serves 4 | 450 kcal | vegetarian
The fastest hot dinner there is.
8 flour tortillas [Flour Tortillas]; 1 can black beans [Black Beans]; 2 cups Mexican cheese [Mexican Blend Shredded Cheese]; 1 cup corn [Frozen Corn]; Salsa [Mild Salsa]
Crush the drained beans with a fork and mix them with the corn and the cheese.
Spread them on half of the tortillas and lay the others on top.
Toast them in a dry pan, 3 minutes on each side.
Cut them into wedges and dip them in salsa.

Chickpea Coconut Curry 🍛 | 10 + 25 min | serves 4 | 420 kcal | vegan vegetarian gluten_free
Two cans and a good smell in the house.
2 cans garbanzo beans [Garbanzo Beans]; 1½ cups coconut milk [Coconut Milk]; 28 oz diced tomatoes [Diced Tomatoes]; 10 oz spinach [Baby Spinach]; 1 piece of ginger [Fresh Ginger]; 2 cups basmati rice [Basmati Rice]
Start the rice.
Fry the grated ginger for a minute, add tomatoes and coconut milk, and simmer for 10 minutes.
Stir in the drained beans and cook for 10 minutes more.
Fold in the spinach, salt, and serve over the rice.

Stuffed Peppers with Quinoa 🫑 | 20 + 40 min | serves 4 | 330 kcal | vegetarian gluten_free
They stand up if you cut a sliver off the bottom.
4 bell peppers [Green Bell Pepper]; 1 cup quinoa [Quinoa]; 1 can sweet corn [Sweet Corn]; 16 oz salsa [Medium Salsa]; 1 cup cheddar [Cheddar Shredded Cheese]
Heat the oven to 375 °F. Cook the quinoa in twice as much water for 15 minutes.
Mix it with the corn, the salsa, and half of the cheese.
Cut off the tops of the peppers, fill them, and set them in a dish with a little water.
Bake for 35 minutes. Put the rest of the cheese on for the last 10.

Margherita Flatbread 🍕 | 10 + 12 min | serves 2 | 520 kcal | vegetarian | kit Take & Bake Cheese Pizza
Pizza, minus the yeast and the waiting.
2 flour tortillas [Flour Tortillas]; ½ cup marinara [Marinara Pasta Sauce]; 1 cup mozzarella [Mozzarella Shredded Cheese]; 1 tomato [Roma Tomatoes]; Basil [Fresh Basil]
Heat the oven to 450 °F with a tray in it.
Spread the sauce thinly on the tortillas. Add cheese and slices of tomato.
Slide them onto the hot tray and bake for 8 to 10 minutes.
Scatter basil over them and cut them at once.

Vegetable Stir-Fry 🥦 | 15 + 10 min | serves 4 | 240 kcal | vegan vegetarian low_fat | option Vegetable Dumplings
Everything is cut before the pan gets hot.
1 lb broccoli [Broccoli Crowns]; 8 oz sugar snap peas [Sugar Snap Peas]; 2 carrots [Carrots]; 8 oz mushrooms [White Mushrooms]; ¼ cup soy sauce [Soy Sauce]; 1 piece of ginger [Fresh Ginger]
Cut everything into pieces of one size.
Heat a little oil until it shimmers. Fry the carrots and the broccoli for 3 minutes.
Add mushrooms, peas, and ginger and toss for 3 minutes more.
Pour in the soy sauce, toss once, and serve.

Sweet Potato and Black Bean Bowls 🥗 | 10 + 30 min | serves 4 | 400 kcal | vegan vegetarian gluten_free
Lunch for two days, if you hide it.
2 lb sweet potatoes [Sweet Potatoes]; 2 cans black beans [Black Beans]; 1 cup quinoa [Quinoa]; 2 avocados [Hass Avocado]; 2 limes [Limes]; Cilantro [Fresh Cilantro]
Heat the oven to 425 °F and roast the cubed sweet potatoes in oil for 25 minutes.
Cook the quinoa, and warm the beans with a pinch of salt.
Fill four bowls, lay sliced avocado on top, and finish with lime and cilantro.
`;
