/**
 * Holds the Beef & Pork recipes as one text, which `index.ts` cuts at the blank lines and files
 * under categories `[2, 24]`. One extra blank line between two recipes would leave a line break in
 * front of the second, and its name, times and tags would come out empty. Ingredients are
 * separated by a semicolon and a space, so the comma in "Ground Beef, 80% Lean" does no harm. The
 * cheeseburgers keep an empty tag cell so that their kit stays in the sixth place. The pot roast
 * shows how times are read: "20 + 180 min" becomes 20 minutes of preparation and 180 of cooking.
 */
export const meat = `
Steak with Garlic Butter 🥩 | 5 + 15 min | serves 2 | 640 kcal | gluten_free sugar_free
Hot pan, dry steak, a little courage.
2 ribeye steaks [Ribeye Steak]; 3 tbsp butter [Salted Butter]; 3 cloves garlic [Garlic]; 10 oz spinach [Baby Spinach]; Black pepper [Black Pepper]
Take the steaks out of the fridge 30 minutes before. Pat them dry and salt them well.
Sear them in a smoking hot pan, 3 minutes on each side.
Turn the heat down, add butter and crushed garlic, and spoon it over the meat for a minute.
Let the steaks rest for 5 minutes. Wilt the spinach in the butter that is left.

Beef Tacos 🌮 | 10 + 15 min | serves 4 | 490 kcal |
Tuesday is only a suggestion.
1 lb ground beef [Ground Beef, 80% Lean]; 10 flour tortillas [Flour Tortillas]; 1 cup Mexican cheese [Mexican Blend Shredded Cheese]; 1 head romaine [Romaine Lettuce]; Salsa [Medium Salsa]; 2 limes [Limes]
Brown the beef and season it with salt, pepper, and half a cup of the salsa.
Warm the tortillas in a dry pan.
Shred the lettuce, cut the limes, and let everybody build their own.

Backyard Cheeseburgers 🍔 | 10 + 10 min | serves 4 | 650 kcal | | kit Beef Burger Patties
Two toppings are enough. Three are a salad.
4 burger patties [Beef Burger Patties]; 4 buns [Hamburger Buns]; 4 slices American cheese [American Cheese]; 1 sweet onion [Sweet Onions]; Ketchup [Tomato Ketchup]
Heat the grill. Salt the patties just before they go on.
Grill them for 4 minutes, turn them, and lay the cheese on top.
After 3 minutes more they are done. Toast the buns beside them.
Top with rings of onion and ketchup.

Slow Pot Roast 🥘 | 20 + 180 min | serves 8 | 520 kcal | gluten_free
It is ready when it falls apart, not when the clock says so.
3 lb chuck roast [Chuck Roast]; 2 lb carrots [Carrots]; 3 lb onions [Yellow Onions]; 32 oz vegetable broth [Vegetable Broth]; 2 lb potatoes [Russet Potatoes]
Heat the oven to 300 °F. Salt the roast and brown it on all sides in a heavy pot.
Add the quartered onions and the broth, cover, and bake for 2 hours.
Put the carrots and the potatoes around it and bake for another hour.
Pull the meat into large pieces and serve it in its gravy.

Pork Chops with Apples 🍖 | 10 + 20 min | serves 4 | 430 kcal | gluten_free
Autumn, in one pan.
4 pork chops [Bone-In Pork Chops]; 2 apples [Granny Smith Apples]; 1 onion [Red Onions]; 2 tbsp butter [Unsalted Butter]; ½ cup apple juice [Apple Juice]
Salt the chops and brown them, 4 minutes on each side. Keep them warm.
Cook the sliced onion and apples in the butter until they are golden.
Pour in the juice, scrape the pan, and let it boil down by half.
Return the chops for 2 minutes.

Maple Pork Tenderloin 🍖 | 10 + 25 min | serves 4 | 340 kcal | gluten_free low_fat
Looks like a holiday, takes like a Wednesday.
1 pork tenderloin [Pork Tenderloin]; 3 tbsp maple syrup [Pure Maple Syrup]; 2 tbsp Dijon mustard [Dijon Mustard]; 2 sweet potatoes [Sweet Potatoes]; 1 lb broccoli [Broccoli Crowns]
Heat the oven to 425 °F. Roast the cubed sweet potatoes for 10 minutes.
Brown the tenderloin in a pan, then brush it with syrup and mustard.
Lay it on the tray with the broccoli and roast for 15 minutes, to 145 °F.
Rest it for 5 minutes and slice it.

Ham and Pea Fried Rice 🍳 | 10 + 15 min | serves 4 | 410 kcal |
What to do with the rest of the ham.
8 oz ham [Honey Ham]; 3 cups cooked rice [Long Grain White Rice]; 1 cup peas [Frozen Peas]; 4 eggs [Large Eggs]; 2 tbsp soy sauce [Soy Sauce]
Fry the diced ham until its edges are crisp.
Add the rice and let it catch a little, then the peas and the soy sauce.
Fry the eggs in another pan and slide one onto each plate.
`;
