/**
 * Holds the Salads & Sides recipes as one text, which `index.ts` parses. This category has no
 * parent, so its recipes are filed under `[4]` alone. Dishes that need no heat still write both
 * times: "10 + 0 min" is read as 10 minutes of preparation and 0 of cooking. Tags are parted by
 * single spaces, which gives the watermelon seven of them, and each tag therefore has to be one
 * word, as in `gluten_free`. The village salad names Greek Salad both in a bracket and as its
 * option, so the product appears on a department shelf as well as under `mealkitOptions`.
 */
export const salads = `
New Year Citrus Salad 🥗 | 10 + 0 min | serves 2 | 260 kcal | vegan vegetarian gluten_free
The cure for December.
2 oranges [Navel Oranges]; 5 oz arugula [Baby Arugula]; 1 avocado [Hass Avocado]; 1 lemon [Lemons]; 2 tbsp olive oil [Extra Virgin Olive Oil]
Cut the peel off the oranges with a knife and slice them.
Dress the arugula with lemon, oil, and salt.
Lay orange and avocado on top.

Caesar Salad with Chicken 🥗 | 15 + 10 min | serves 4 | 420 kcal | | kit Caesar Salad Kit
Tear the lettuce. Knives bruise it.
2 heads romaine [Romaine Lettuce]; 1 lb boneless chicken breasts [Boneless Chicken Breasts]; ½ baguette [French Baguette]; ⅓ cup mayonnaise [Mayonnaise]; 1 lemon [Lemons]; Aged Gouda [Aged Gouda]
Season the chicken and fry it, 5 minutes on each side. Slice it.
Tear the bread into bites and toast it in the same pan.
Whisk mayonnaise, lemon juice, and pepper.
Toss the leaves in the dressing and top them with chicken, bread, and shaved cheese.

Watermelon and Mint 🍉 | 10 + 0 min | serves 6 | 90 kcal | vegan vegetarian gluten_free fat_free low_fat sugar_free kosher
It needs a hot day, a big bowl, and nothing else.
½ watermelon [Seedless Watermelon]; 2 limes [Limes]; Mint [Fresh Mint]
Cut the watermelon into large cubes and chill them.
Squeeze the limes over it and scatter the torn mint.

Greek Village Salad 🥗 | 15 + 0 min | serves 4 | 220 kcal | vegetarian gluten_free | option Greek Salad
No lettuce. The village is strict about this.
4 tomatoes [Vine Tomatoes]; 1 cucumber [Cucumber]; 1 bell pepper [Green Bell Pepper]; 1 red onion [Red Onions]; 3 tbsp olive oil [Extra Virgin Olive Oil]; 16 oz Greek salad for its olives [Greek Salad]
Cut everything into chunks that fill a fork.
Salt the tomatoes and wait for 5 minutes. Their juice is half of the dressing.
Add oil and toss gently.

Corn off the Cob 🌽 | 10 + 10 min | serves 4 | 180 kcal | vegetarian gluten_free
All of the summer, none of the floss.
6 ears of corn [Sweet Corn]; 2 tbsp butter [Salted Butter]; 1 lime [Limes]; 1 tsp paprika [Paprika]; Cilantro [Fresh Cilantro]
Cut the kernels off the cobs.
Fry them in the butter, without stirring much, until they are freckled with brown.
Season with lime, paprika, and cilantro.

Garlic Mashed Potatoes 🥔 | 10 + 25 min | serves 6 | 270 kcal | vegetarian gluten_free
Warm the milk. That is the whole secret.
3 lb russet potatoes [Russet Potatoes]; 1 head garlic [Garlic]; 1 cup whole milk [Whole Milk]; 6 tbsp butter [Salted Butter]
Boil the potatoes with the peeled garlic until a knife slides in.
Drain them and let them steam dry.
Mash both with the butter, then stir in the warm milk. Salt until it sings.

Quinoa Tabbouleh 🥗 | 15 + 15 min | serves 4 | 210 kcal | vegan vegetarian gluten_free
More green than grain.
1 cup quinoa [Quinoa]; 3 bunches parsley [Fresh Parsley]; 1 bunch mint [Fresh Mint]; 3 tomatoes [Roma Tomatoes]; 2 lemons [Lemons]; ¼ cup olive oil [Extra Virgin Olive Oil]
Cook the quinoa, spread it on a plate, and let it cool.
Chop the herbs and dice the tomatoes.
Mix everything with lemon juice, oil, and salt. It gets better for an hour.

Honey Roasted Carrots 🥕 | 5 + 30 min | serves 4 | 160 kcal | vegetarian gluten_free
The side that gets eaten first.
2 lb carrots [Carrots]; 2 tbsp honey [Wildflower Honey]; 2 tbsp butter [Unsalted Butter]; Parsley [Fresh Parsley]
Heat the oven to 425 °F.
Halve the carrots lengthwise and turn them in melted butter, honey, and salt.
Roast for 30 minutes, until their tips are dark.
`;
