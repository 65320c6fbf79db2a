/**
 * Describes recipes and their categories as typed data. A recipe points to its categories and to
 * goods by id, while its ingredients and directions are plain text for the reader. The two sides
 * aren't joined: nothing ties an ingredient to a product, so both have to be edited when a recipe
 * changes. Categories form a tree through `parent`, and a recipe spells out its path through that
 * tree.
 */
export interface RecipeSeed {
  id: number;
  name: string;
  icons: string;
  /** From the outermost category in. */
  categories: number[];
  about: string;
  /**
   * Amounts are part of the text, as in '1/4 cup olive oil', so they can't be scaled with `serves`
   * without parsing. The entries don't pair up with `products` by position: the chicken soup has
   * five ingredients and four products.
   */
  ingredients: string[];
  /**
   * One string for each step, in the order of cooking. The position is the only numbering.
   */
  directions: string[];
  /**
   * The total has to be added up: 10 + 25 makes 35 minutes for the spaghetti. `cooking` can be 0,
   * as for the citrus salad, so a check for a missing value must not treat 0 as absent.
   */
  minutes: { preparation: number; cooking: number };
  serves: number;
  calories: number;
  /**
   * Plain strings, so a misspelled tag compiles. A tag doesn't imply another one here: the vegan
   * recipes below don't list 'vegetarian' as well.
   */
  tags: string[];
  /** Ids of goods, by the shelf that they are shown on. */
  products: { fresh?: number[]; pantry?: number[]; other?: number[]; mealkit?: number[] };
}

/**
 * An entry without `parent` is at the top level; Pasta and Soups & Stews lie under Dinner, which
 * is 1. The compiler can't check that a `parent` is the id of another entry.
 */
export const recipeCategorySeeds: { id: number; name: string; parent?: number; icon: string }[] = [
  { id: 1, name: 'Dinner', icon: '🍽️' },
  { id: 2, name: 'Pasta', parent: 1, icon: '🍝' },
  { id: 3, name: 'Soups & Stews', parent: 1, icon: '🍲' },
  { id: 4, name: 'Breakfast', icon: '🥞' },
  { id: 5, name: 'Desserts', icon: '🍰' },
  { id: 6, name: 'Salads', icon: '🥗' },
];

/**
 * The `categories` of a recipe have to agree with the `parent` links above: a soup has [1, 3]
 * because 3 lies under 1, while the pancakes have just [4]. Shelves without goods are left out
 * rather than set to an empty list, so code that reads `products` must expect undefined: the
 * chicken soup has `fresh` alone.
 */
export const recipeSeeds: RecipeSeed[] = [
  {
    id: 9001,
    name: 'Spaghetti with Roasted Tomatoes',
    icons: '🍝🍅',
    categories: [1, 2],
    about: 'A tray of tomatoes does all the work.',
    ingredients: ['1 lb spaghetti', '2 cups cherry tomatoes', '4 cloves garlic', '1/4 cup olive oil', 'Fresh basil'],
    directions: [
      'Heat the oven to 425 °F.',
      'Roast the tomatoes and the garlic in the oil for 20 minutes.',
      'Cook the spaghetti, keep a cup of its water, and toss everything together.',
      'Tear the basil over it.',
    ],
    minutes: { preparation: 10, cooking: 25 },
    serves: 4,
    calories: 480,
    tags: ['vegan'],
    products: { fresh: [175, 170, 154], pantry: [701, 746] },
  },
  {
    id: 9002,
    name: 'Two-Day Chicken Soup',
    icons: '🍲🍗',
    categories: [1, 3],
    about: 'Better on the second day, if there is one.',
    ingredients: ['1 whole chicken', '1 lb carrots', '2 onions', '2 qt water', 'Salt, pepper, parsley'],
    directions: [
      'Cover the chicken with cold water and bring it to a boil.',
      'Add the vegetables and simmer for 90 minutes.',
      'Pull the meat off the bones and return it to the pot.',
    ],
    minutes: { preparation: 15, cooking: 90 },
    serves: 6,
    calories: 310,
    tags: ['gluten_free', 'low_fat'],
    products: { fresh: [215, 158, 164, 157] },
  },
  {
    id: 9003,
    name: 'Banana Oat Pancakes',
    icons: '🥞🍌',
    categories: [4],
    about: 'Three things, one bowl, no sugar.',
    ingredients: ['2 ripe bananas', '1 cup rolled oats', '2 eggs', 'Butter for the pan'],
    directions: ['Blend bananas, oats and eggs.', 'Fry small cakes in butter, 2 minutes on each side.'],
    minutes: { preparation: 5, cooking: 10 },
    serves: 2,
    calories: 340,
    tags: ['vegetarian', 'sugar_free'],
    products: { fresh: [112, 543], pantry: [811], other: [546] },
  },
  {
    id: 9004,
    name: 'Black Bean Chili',
    icons: '🍲🌶️',
    categories: [1, 3],
    about: 'Feeds a crowd from the pantry.',
    ingredients: ['3 cans black beans', '1 can crushed tomatoes', '1 bell pepper', '1 onion', '1 jalapeño'],
    directions: ['Soften the onion, the pepper and the jalapeño.', 'Add tomatoes and beans and simmer for 30 minutes.'],
    minutes: { preparation: 10, cooking: 35 },
    serves: 6,
    calories: 290,
    tags: ['vegan', 'gluten_free'],
    products: { fresh: [176, 164, 177], pantry: [715, 724] },
  },
  {
    id: 9005,
    name: 'New Year Citrus Salad',
    icons: '🥗🍊',
    categories: [6],
    about: 'The cure for December.',
    ingredients: ['2 oranges', '5 oz arugula', '1 avocado', '1 lemon', '2 tbsp olive oil'],
    directions: ['Peel and slice the oranges.', 'Dress the arugula with lemon and oil and lay the fruit on top.'],
    minutes: { preparation: 10, cooking: 0 },
    serves: 2,
    calories: 260,
    tags: ['vegan', 'gluten_free'],
    products: { fresh: [130, 146, 119, 133], pantry: [746] },
  },
  {
    id: 9006,
    name: 'Apple Crumble',
    icons: '🥧🍎',
    categories: [5],
    about: 'Serve it warm. Ice cream is not optional.',
    ingredients: ['6 apples', '1 cup flour', '1/2 cup butter', '1/2 cup sugar', '1 tsp cinnamon'],
    directions: [
      'Slice the apples into a dish.',
      'Rub the rest to crumbs, scatter, and bake at 375 °F for 40 minutes.',
    ],
    minutes: { preparation: 15, cooking: 40 },
    serves: 6,
    calories: 380,
    tags: ['vegetarian'],
    products: { fresh: [107], pantry: [753, 755, 758], other: [546, 601] },
  },
];
