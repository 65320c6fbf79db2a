/**
 * Holds the chicken and turkey recipes as one text, in blocks separated by a blank line. Line
 * breaks carry meaning: the second line is the introduction, the third lists the ingredients, and
 * each later line is a step, so a wrapped sentence would read as two steps. An ingredient is the
 * cook's wording with a product name in brackets: '2 cloves garlic' and '1 head garlic' both name
 * [Garlic]. Some blocks, such as the fried rice, have no tags, yet the bar before them stays. The
 * roast chicken also names a product after `option`, behind its tags.
 */
export const chicken = `
Lemon Roast Chicken 🍗 | 15 + 75 min | serves 4 | 450 kcal | gluten_free | option Rotisserie Chicken
A lemon inside, butter under the skin, and an hour to yourself.
1 whole chicken [Whole Chicken]; 2 lemons [Lemons]; 4 tbsp butter [Salted Butter]; 2 lb russet potatoes [Russet Potatoes]; 1 head garlic [Garlic]
Take the chicken out of the fridge half an hour before. Heat the oven to 425 °F.
Loosen the skin over the breast and push the soft butter under it. Put a pricked lemon inside.
Lay the potatoes, cut in wedges, and the garlic around it. Salt everything.
Roast for 70 minutes, until the thickest part reaches 165 °F.
Let it rest for 10 minutes. Squeeze the second lemon into the juices and pour them over the meat.

Sheet Pan Chicken Fajitas 🌮 | 15 + 20 min | serves 4 | 430 kcal | low_fat
One pan, ten fingers, no forks.
1½ lb boneless chicken breasts [Boneless Chicken Breasts]; 2 bell peppers [Green Bell Pepper]; 1 red onion [Red Onions]; 10 flour tortillas [Flour Tortillas]; 1 tbsp paprika [Paprika]; Guacamole [Guacamole]; 2 limes [Limes]
Heat the oven to 425 °F.
Cut chicken, peppers, and onion into strips and toss them with oil, paprika, and salt on a large tray.
Roast for 18 minutes. Warm the tortillas in the oven for the last two.
Squeeze lime over the tray and bring it to the table with the guacamole.

Chicken Fried Rice 🍚 | 10 + 15 min | serves 4 | 460 kcal |
Yesterday's rice has been waiting for this.
3 cups cooked jasmine rice [Jasmine Rice]; 2 boneless chicken breasts [Boneless Chicken Breasts]; 3 eggs [Large Eggs]; 1 cup frozen peas [Frozen Peas]; 3 tbsp soy sauce [Soy Sauce]; 1 piece of ginger [Fresh Ginger]
Cut the chicken into small cubes and brown them in a very hot pan. Take them out.
Scramble the eggs in the same pan and take them out too.
Fry the grated ginger, add the rice, and press it against the pan until it crackles.
Return the chicken and the eggs, add the peas and the soy sauce, and toss for 2 minutes.

Honey Mustard Drumsticks 🍗 | 5 + 40 min | serves 4 | 390 kcal | gluten_free
Sticky fingers, clean plates.
2 lb drumsticks [Chicken Drumsticks]; 3 tbsp honey [Wildflower Honey]; 3 tbsp Dijon mustard [Dijon Mustard]; 2 cloves garlic [Garlic]; 1 lb carrots [Carrots]
Heat the oven to 400 °F.
Stir honey, mustard, and crushed garlic together and turn the drumsticks in it.
Spread them on a tray with the carrots and bake for 40 minutes. Turn them once.
Spoon the glaze from the tray over them before you serve.

Turkey Burgers with Avocado 🍔 | 15 + 12 min | serves 4 | 480 kcal |
Juicy, because of the grated onion.
1 lb ground turkey [Ground Turkey]; 1 small onion [Yellow Onions]; 4 hamburger buns [Hamburger Buns]; 1 avocado [Hass Avocado]; 1 tomato [Vine Tomatoes]; Lettuce [Green Leaf Lettuce]
Grate the onion and mix it, juice and all, into the turkey with salt and pepper.
Shape 4 patties, wider than the buns, and press a dent into the middle of each.
Fry them for 5 to 6 minutes on each side.
Toast the buns in the same pan and pile everything up.

Coconut Chicken Curry 🍛 | 15 + 30 min | serves 4 | 520 kcal | gluten_free
Mild enough for children. Put the hot sauce on the table.
1½ lb boneless thighs [Chicken Thighs]; 1 cup coconut milk [Coconut Milk]; 1 onion [Yellow Onions]; 1 piece of ginger [Fresh Ginger]; 1 mango [Mango]; 2 cups basmati rice [Basmati Rice]; Hot sauce [Hot Sauce]
Start the rice.
Soften the onion with the grated ginger, then brown the chicken in the same pan.
Pour in the coconut milk, cover, and simmer for 20 minutes.
Add the diced mango for the last 5. Serve over the rice.

Pulled Chicken Sliders 🥪 | 10 + 30 min | serves 6 | 410 kcal |
The party starts when the tray comes out.
2 lb boneless chicken breasts [Boneless Chicken Breasts]; 1 cup ketchup [Tomato Ketchup]; 2 tbsp brown sugar [Brown Sugar]; 8 buns [Hamburger Buns]; 16 oz potato salad [Potato Salad]
Simmer the chicken in ketchup, sugar, and a cup of water for 25 minutes.
Pull it apart with two forks and cook it in the sauce until that clings to it.
Pile it into the buns and serve the potato salad beside them.
`;
