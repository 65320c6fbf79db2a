/**
 * Holds the Fish & Seafood recipes as one text, which `index.ts` parses and files under categories
 * `[2, 25]`. None of them names a kit or an option, so both meal kit shelves stay empty
 * throughout. The fish tacos and the crab cakes end their heading with a bar and nothing behind
 * it, which gives an empty list of tags. Several dishes may name the same product, as the tacos
 * and the baked cod do with Cod Fillet; each looks it up for itself. Every line after the
 * ingredients is a step of its own, so a step must not be wrapped onto a second line.
 */
export const seafood = `
Salmon with Lemon Yogurt 🍣 | 10 + 12 min | serves 4 | 390 kcal | gluten_free sugar_free
For all who have had enough dill.
4 salmon fillets [Atlantic Salmon Fillet]; 1 cup Greek yogurt [Plain Greek Yogurt]; 2 lemons [Lemons]; 1 cucumber [Cucumber]; Mint [Fresh Mint]
Heat the oven to 400 °F. Salt the salmon and bake it for 12 minutes.
Grate the cucumber, squeeze it dry, and stir it into the yogurt with lemon zest and chopped mint.
Serve the salmon on the cold yogurt with wedges of lemon.

Crispy Fish Tacos 🌮 | 20 + 10 min | serves 4 | 440 kcal |
The beach is optional.
1 lb cod [Cod Fillet]; ½ cup flour [All-Purpose Flour]; 10 flour tortillas [Flour Tortillas]; ¼ cup mayonnaise [Mayonnaise]; 2 limes [Limes]; 1 avocado [Hass Avocado]; Cilantro [Fresh Cilantro]
Cut the fish into strips, salt them, and turn them in the flour.
Fry them in half an inch of oil, 2 minutes on each side. Drain them on paper.
Stir the juice of a lime into the mayonnaise.
Fill warm tortillas with fish, avocado, and cilantro, and drizzle the sauce over them.

Garlic Shrimp Skillet 🦐 | 5 + 10 min | serves 4 | 280 kcal | gluten_free low_fat
Bread for the sauce. A lot of bread.
1½ lb raw shrimp [Raw Shrimp]; 6 cloves garlic [Garlic]; ¼ cup olive oil [Extra Virgin Olive Oil]; 1 lemon [Lemons]; Parsley [Fresh Parsley]; 1 baguette [French Baguette]
Warm the sliced garlic in the oil until it smells wonderful but isn't brown.
Turn up the heat, add the shrimp, and fry them for a minute on each side.
Add lemon juice and parsley and take the pan to the table with the bread.

Baked Cod with Tomatoes 🐟 | 10 + 20 min | serves 4 | 260 kcal | gluten_free low_fat sugar_free
Light, and good to look at.
4 cod fillets [Cod Fillet]; 10 oz cherry tomatoes [Cherry Tomatoes]; 1 red onion [Red Onions]; 2 tbsp olive oil [Extra Virgin Olive Oil]; Basil [Fresh Basil]
Heat the oven to 400 °F.
Roast the tomatoes and the sliced onion in the oil for 8 minutes.
Lay the fish between them, salt it, and bake for 12 minutes more.
Scatter basil over the dish.

Maryland Crab Cakes 🦀 | 20 + 10 min | serves 4 | 310 kcal |
Hardly anything but crab.
16 oz lump crab meat [Lump Crab Meat]; 1 egg [Large Eggs]; ¼ cup mayonnaise [Mayonnaise]; 1 cup crushed crackers [Saltine Crackers]; 1 tsp paprika [Paprika]; 1 lemon [Lemons]
Whisk the egg, mayonnaise, and paprika. Fold in the crab and the crackers with your fingertips.
Shape 8 cakes and chill them for 15 minutes.
Fry them in butter for 4 minutes on each side. Serve with lemon.

Tilapia with Mango Salsa 🐠 | 15 + 8 min | serves 4 | 290 kcal | gluten_free low_fat
Sunshine for a grey week.
4 tilapia fillets [Tilapia Fillet]; 2 mangoes [Mango]; 1 jalapeño [Jalapeño Peppers]; 1 red onion [Red Onions]; 2 limes [Limes]; 2 cups jasmine rice [Jasmine Rice]
Start the rice.
Dice mangoes, jalapeño, and onion finely and stir them with lime juice and salt.
Fry the salted fish in a little oil, 3 minutes on each side.
Serve it on the rice, under a heap of salsa.
`;
