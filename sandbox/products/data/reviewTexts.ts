/**
 * Holds sample reviews as plain data: texts for products and for recipes, each grouped by stars,
 * and a separate list of reviewers. Nothing ties a text to a reviewer, so the two can be combined
 * freely. Both groups have the same shape: six texts for 5 stars, four for 4, two for 3, and one
 * each for 2 and 1.
 */
type ReviewText = [title: string, message: string];
/**
 * The key type admits numbers in general, but the lists below have only the keys 1 to 5. An
 * average such as 4.3 has to be rounded before the lookup, because neither 4.3 nor 0 finds an
 * entry.
 */
type ReviewTexts = Record<number, ReviewText[]>;

/** Review texts by number of stars. */
export const reviewTexts: Record<'store_products' | 'recipes', ReviewTexts> = {
  store_products: {
    5: [
      ['A regular in our basket', 'We buy it every week and have never been let down.'],
      ['The kids ask for it', 'And that says everything.'],
      ['Excellent', 'I would drive to another town for this.'],
      ['', 'Always fresh, always well packed at pickup.'],
      ['Better than the big names', 'I did a blind tasting with my sister. We both picked this one, twice.'],
      ['Stock up', 'When it is on sale I take three.'],
    ],
    4: [
      ['Good value', 'Does what it should. A bit more of it would not hurt.'],
      ['', 'Very good, if you get it early in the week.'],
      ['Nearly perfect', 'I only wish that the package closed again.'],
      ['Pleasant surprise', 'Came as a replacement in my order, and it stayed.'],
    ],
    3: [
      ['All right', 'Fine for the price.'],
      ['It depends', 'One was great, the next one so-so.'],
    ],
    2: [['Not for me', 'Arrived in good shape, but I had expected something else.']],
    1: [['Changed?', 'I liked the old one better.']],
  },
  recipes: {
    5: [
      ['On repeat', 'Third time this month. My family has stopped asking what is for dinner.'],
      ['It works', 'I can burn water, and even I got this right.'],
      ['Company food', 'Made it for eight. Everybody wanted the recipe.'],
      ['', 'So good. I doubled the garlic, obviously.'],
      ['Cooking mode is great', 'Phone against the flour bin, one step at a time.'],
      ['Tastes like my grandmother’s', 'She would never admit it.'],
    ],
    4: [
      ['Lovely', 'Takes ten minutes longer than it says, at least in my kitchen.'],
      ['Easy to change', 'I used what was in the fridge, and it was still very good.'],
      ['', 'A little more salt, and it is perfect.'],
      ['Good leftovers', 'Even better for lunch the next day.'],
    ],
    3: [
      ['Fine', 'Nice, but I missed some heat.'],
      ['So-so', 'Good idea. My oven had other plans.'],
    ],
    2: [['A bit bland', 'Needed a lot of help from the spice rack.']],
    1: [['Not my dish', 'We ordered pizza.']],
  },
};

/**
 * Pairs are read by position: first the username, then the location. An added entry needs both
 * parts, even if the location is left blank.
 */
export const reviewers: [username: string, location: string][] = [
  ['Priya N.', 'Durham, NC'],
  ['Marcus', 'Raleigh, NC'],
  ['Jo', 'Chapel Hill, NC'],
  ['Dana W.', 'Cary, NC'],
  ['Theo', 'Asheville, NC'],
  ['Carmen R.', 'Charlotte, NC'],
  ['Walt', 'Greensboro, NC'],
  ['Bea', 'Raleigh, NC'],
  ['Ines', 'Wilmington, NC'],
  ['Samuel O.', 'Durham, NC'],
  ['Mei', ''],
];
