/**
 * Holds the Soups & Stews recipes as one text, which `index.ts` parses and files under categories
 * `[2, 22]`. They are numbered straight after the eight pasta recipes, so the chicken soup is 9009
 * and the minestrone 9016; a new soup in between moves the ids of those below it and of all later
 * categories. "3 qt water" has no bracket: it is listed among the ingredients, but no product is
 * looked up for it. The icon is whatever follows the last space of the title, so a name may have
 * many words, as "Minestrone for a Rainy Day" does, but the icon can't be left out.
 */
export const soups = `
Two-Day Chicken Soup 🍲 | 15 + 90 min | serves 6 | 310 kcal | gluten_free low_fat | option Chicken Noodle Soup
Better on the second day, if there is one.
1 whole chicken [Whole Chicken]; 1 lb carrots [Carrots]; 2 onions [Yellow Onions]; 1 piece of ginger [Fresh Ginger]; Parsley [Fresh Parsley]; 3 qt water
Cover the chicken with cold water, add the halved onions and the ginger, and bring it slowly to a boil.
Skim, turn the heat down, and simmer for an hour.
Add the sliced carrots and simmer for 20 minutes more.
Lift out the chicken, pull the meat off the bones, and return it to the pot.
Season well and serve with parsley.

Black Bean Chili 🍲 | 10 + 35 min | serves 6 | 290 kcal | vegan vegetarian gluten_free low_fat
Feeds a crowd from the pantry.
3 cans black beans [Black Beans]; 28 oz crushed tomatoes [Crushed Tomatoes]; 1 bell pepper [Green Bell Pepper]; 1 onion [Red Onions]; 1 jalapeño [Jalapeño Peppers]; 1 tbsp paprika [Paprika]
Soften the chopped onion, pepper, and jalapeño in a little oil.
Stir in the paprika and let it toast for a minute.
Add the tomatoes and the drained beans and simmer for 30 minutes.
Crush a few of the beans against the side of the pot, which thickens it. Salt to taste.

Creamy Tomato Soup 🥣 | 10 + 25 min | serves 4 | 240 kcal | vegetarian gluten_free | option Tomato Basil Soup
Grilled cheese on the side is not a suggestion.
28 oz whole peeled tomatoes [Whole Peeled Tomatoes]; 1 onion [Sweet Onions]; 2 cloves garlic [Garlic]; 2 cups vegetable broth [Vegetable Broth]; ½ cup heavy cream [Heavy Cream]; Basil [Fresh Basil]
Soften the onion and the garlic in butter.
Add the tomatoes with their juice and the broth. Simmer for 20 minutes.
Blend until it is smooth, stir in the cream, and warm it through without boiling it.
Serve with basil and black pepper.

Beef and Brown Rice Stew 🥘 | 20 + 120 min | serves 6 | 470 kcal | gluten_free
Sunday in a pot. The oven does the rest.
2 lb chuck roast [Chuck Roast]; 1 lb carrots [Carrots]; 2 onions [Yellow Onions]; 1 cup brown rice [Brown Rice]; 32 oz chicken broth [Chicken Broth]; 8 oz mushrooms [White Mushrooms]
Heat the oven to 325 °F. Cut the beef into large cubes and brown them in a heavy pot, a few at a time.
Take them out, and cook the onions and the mushrooms in the same pot.
Return the beef, add the broth, cover, and leave it in the oven for an hour.
Stir in the carrots and the rice and bake for 50 minutes more.
Taste, salt, and let it stand for 10 minutes.

Clam Shack Chowder 🥣 | 15 + 25 min | serves 4 | 420 kcal |
Thick enough for a spoon to think about standing.
2 cans clam chowder [Clam Chowder Soup]; 1 lb russet potatoes [Russet Potatoes]; 4 slices bacon [Thick-Cut Bacon]; 1 cup frozen corn [Frozen Corn]; 1 cup whole milk [Whole Milk]; Crackers [Saltine Crackers]
Fry the chopped bacon until it is crisp, and take it out.
Cook the diced potatoes in the fat for 5 minutes. Add the milk and simmer until they are tender.
Stir in the chowder and the corn and heat gently.
Serve with the bacon and crushed crackers on top.

Red Lentil and Carrot Soup 🍲 | 10 + 25 min | serves 4 | 260 kcal | vegan vegetarian gluten_free low_fat
Bright, warm, and ready before the bread is.
24 oz lentil soup [Lentil Soup]; 1 lb carrots [Carrots]; 1 piece of ginger [Fresh Ginger]; 2 cups vegetable broth [Vegetable Broth]; 1 lemon [Lemons]; Cilantro [Fresh Cilantro]
Slice the carrots, grate the ginger, and simmer both in the broth for 15 minutes.
Add the lentil soup and heat it through.
Blend half of it and pour it back, so that it stays a little rough.
Finish with lemon juice and cilantro.

Chicken Tortilla Soup 🥘 | 15 + 25 min | serves 6 | 340 kcal | gluten_free
All the fun is in the toppings.
1 lb boneless chicken breasts [Boneless Chicken Breasts]; 32 oz chicken broth [Chicken Broth]; 16 oz medium salsa [Medium Salsa]; 1 can black beans [Black Beans]; 1 avocado [Hass Avocado]; Tortilla chips [Yellow Tortilla Chips]; 2 limes [Limes]
Simmer the chicken in the broth and the salsa for 15 minutes.
Take it out, pull it apart with two forks, and put it back with the drained beans.
Cook for 5 minutes more and season with lime juice.
Ladle it over broken chips and top it with diced avocado.

Minestrone for a Rainy Day 🥣 | 20 + 30 min | serves 6 | 230 kcal | vegan vegetarian low_fat
Whatever the crisper holds is welcome.
1 cup elbow macaroni [Elbow Macaroni]; 28 oz diced tomatoes [Diced Tomatoes]; 1 can kidney beans [Kidney Beans]; 2 carrots [Carrots]; 1 can green beans [Green Beans]; 32 oz vegetable broth [Vegetable Broth]; 5 oz spinach [Baby Spinach]
Soften the diced carrots in olive oil for 5 minutes.
Add the tomatoes and the broth and simmer for 15 minutes.
Stir in the macaroni and both kinds of beans and cook until the pasta is tender.
Turn off the heat and let the spinach wilt in the soup.
`;
