/*
 * Serves recipes with their categories, tags, search, saved recipes, reviews and pictures.
 * Requests are resolved to recipe seeds, which `toRecipe` combines with catalog products, ratings
 * and the shopper's saved recipes. The saved recipes are a set for each shopper that the GET
 * routes read and the POST and DELETE route changes. The pictures are registered on `site`, the
 * JSON routes on `app`.
 */
import type { StoreProduct } from '../../app/shared/records/product';
import type { Recipe, RecipeCategory } from '../../app/shared/records/recipe';
import { readListQuery } from '../products/listing';
import { createInitialRating, personalize, ratingsOf } from '../products/personalize';
import { svgResponse } from '../products/pictures';
import { getRequestedCatalog } from '../products/requestContext';
import { createReviewRoutes } from '../products/reviews';
import { memoizeByOwner, notFound, type RouteModule, requireRegistered, type Shopper, type World } from '../world';
import { ALL_RECIPES, type RecipeSeed, recipeCategorySeeds, recipeSeeds } from './data/recipes';
import { recipeCategoryPicture, recipePicture } from './recipePictures';

/**
 * The routes add to and delete from this set directly, so they rely on getting the same one for a
 * shopper each time. A shopper with history starts with those of the first 40 recipes whose id is
 * divisible by 8.
 */
const savedRecipesOf = memoizeByOwner(
  ({ seed }: Shopper) =>
    new Set(seed?.hasHistory ? recipeSeeds.slice(0, 40).flatMap(({ id }) => (id % 8 ? [] : id)) : []),
);

/**
 * Compares as strings, so only the exact spelling of an id matches: "7" finds recipe 7, but "07"
 * doesn't.
 */
const findRecipe = (id: string) => {
  const recipe = recipeSeeds.find((one) => String(one.id) === id);
  if (!recipe) throw notFound('Recipe');
  return recipe;
};

/**
 * The kinds must match the pattern of the picture route at the end.
 */
const pictureUrl = ({ shopUrl }: World, kind: 'recipes' | 'recipe-categories', id: number) =>
  `${shopUrl}/pictures/${kind}/${id}.svg`;

/**
 * `ALL_RECIPES` contains every recipe, whether or not the recipe lists it among its categories.
 */
const isIn = (category: number, recipe: RecipeSeed) => category === ALL_RECIPES || recipe.categories.includes(category);

const categories = (world: World): RecipeCategory[] =>
  recipeCategorySeeds.map(({ id, name, parent }) => {
    const picture = pictureUrl(world, 'recipe-categories', id);
    const tile = { small: picture, medium: picture, large: picture };
    // Collects the tags of all recipes in the category, each once, in the order of first
    // appearance.
    const tags = [...new Set(recipeSeeds.filter((recipe) => isIn(id, recipe)).flatMap((recipe) => recipe.tags))];
    return { id, name, parent_id: parent ?? null, level: parent ? 1 : 0, images: { tile, header: '' }, tags };
  });

/**
 * The underscore has to be replaced first, because `\b` sees no word boundary next to it:
 * `dairy_free` becomes "Dairy Free".
 */
const toTitleCase = (tag: string) => tag.replace('_', ' ').replace(/\b./g, (first) => first.toUpperCase());

/** Estimates the nutrients from the calories. */
function nutrients(calories: number) {
  // Fat and protein are fixed shares, and carbohydrates take the remaining energy, at 9 calories
  // per gram of fat and 4 per gram of the others. For 480 calories that is 20 g of fat, 22 g of
  // protein and (480 - 180 - 88) / 4 = 53 g of carbohydrates.
  const fat = Math.round(calories / 24);
  const protein = Math.round(calories / 22);
  const gram = (name: string, quantity: number) => ({ name, quantity, uom: 'g' });
  return [
    { name: 'Calories', quantity: calories, uom: '' },
    { ...gram('Total Fat', fat), children: [gram('Saturated Fat', Math.round(fat / 3))] },
    {
      ...gram('Total Carbohydrate', Math.round((calories - 9 * fat - 4 * protein) / 4)),
      children: [gram('Dietary Fiber', Math.round(calories / 90)), gram('Sugars', Math.round(calories / 60))],
    },
    gram('Protein', protein),
    { name: 'Sodium', quantity: Math.round(calories * 1.4), uom: 'mg' },
  ];
}

function toRecipe(recipe: RecipeSeed, byId: Map<number, StoreProduct>, shopper: Shopper, world: World): Recipe {
  const { id, name, description, ingredients, directions, minutes, serves, calories, tags, products } = recipe;
  // The seeds hold minutes, while the response needs seconds: 30 becomes 1800.
  const seconds = (count: number) => count * 60;
  // Products that the requested catalog lacks are dropped, but their heading stays, possibly with
  // an empty list.
  const productGroups = Object.entries(products).map(([heading, catalogProducts]) => [
    heading,
    catalogProducts
      .flatMap((product) => byId.get(product.id) ?? [])
      .map((product) => personalize(product, shopper, world)),
  ]);
  // `saved_count` is a made-up base from the id plus one if this shopper saved the recipe: for id
  // 13 it is 21, or 22 when saved. The rating falls back to the initial one until the world has
  // one for this id.
  return {
    id,
    href: `/recipes/${id}`,
    ext_id: `RECIPE-${id}`,
    name,
    description,
    media: [{ image: { header: pictureUrl(world, 'recipes', id) } }],
    categories: recipe.categories.map((one) => ({
      id: one,
      name: recipeCategorySeeds.find((category) => category.id === one)?.name ?? '',
    })),
    ingredients,
    directions,
    nutrients: nutrients(calories),
    preparation_information: {
      preparation_time: seconds(minutes.preparation),
      cook_time: seconds(minutes.cooking),
      total_time: seconds(minutes.preparation + minutes.cooking),
      serving_size: serves,
    },
    recipe_rating: ratingsOf(world).get(id) ?? createInitialRating(id),
    saved_count: (id % 5) * 7 + Number(savedRecipesOf(shopper).has(id)),
    tags: { tags: tags.map((tag) => ({ tag_name: tag, tag_display_name: toTitleCase(tag) })) },
    products: Object.fromEntries(productGroups),
  };
}

const categoryNamesOf = ({ categories }: RecipeSeed) =>
  recipeCategorySeeds.flatMap(({ id, name }) => (categories.includes(id) ? name : []));

/**
 * Includes the category names, so searching for a category's name finds its recipes even if their
 * own text doesn't mention it.
 */
const searchTextOf = (recipe: RecipeSeed) =>
  [recipe.name, ...recipe.ingredients, ...categoryNamesOf(recipe)].join(' ').toLowerCase();

/** Returns recipes that contain all words and tags, in the category or its subcategories. */
function searchRecipes(query: Record<string, string[]>) {
  const { term = '', tags } = readListQuery(query);
  // An empty term gives one empty word, which every text contains, so a search without a term
  // isn't restricted.
  const words = term.toLowerCase().split(/\s+/);
  const category = query.recipe_category_id?.[0];
  // Words match anywhere in the text, also inside longer words: "egg" finds "eggplant".
  return recipeSeeds.filter(
    (recipe) =>
      words.every((word) => searchTextOf(recipe).includes(word)) &&
      tags.every((tag) => recipe.tags.includes(tag)) &&
      (!category || isIn(Number(category), recipe)),
  );
}

export const recipes: RouteModule = (app, world, site) => {
  // The callback turns the id of the route into the numeric one, and throws not found for an
  // unknown recipe.
  createReviewRoutes('recipes', (id) => findRecipe(id).id)(app, world, site);

  app.get('/recipe_categories', (context) => {
    const items = categories(world);
    return context.json({ items, item_count: items.length });
  });
  app.get('/recipe_categories/search', (context) => {
    const found = searchRecipes(context.req.queries());
    // A recipe counts in each of its categories, so the counts can add up to more than the number
    // of recipes found. Categories without a match are left out.
    const items = recipeCategorySeeds
      .map(({ id }) => ({ id, item_count: found.filter((recipe) => isIn(id, recipe)).length }))
      .filter(({ item_count }) => item_count);
    return context.json({ items, item_count: items.length });
  });
  // This route and `/recipes/saved` must be registered before `/recipes/:id`, which would
  // otherwise take "tags" and "saved" for ids.
  app.get('/recipes/tags', (context) => {
    const tags = [...new Set(recipeSeeds.flatMap((recipe) => recipe.tags))];
    return context.json({ tags: tags.map((tag) => ({ tag_name: tag, tag_display_name: toTitleCase(tag) })) });
  });
  app.get('/recipes/saved', (context) => {
    const { shopper } = context.var;
    const { byId } = getRequestedCatalog(context, world);
    const query = context.req.queries();
    const { offset, limit } = readListQuery(query);
    // Filtering the seeds returns the saved recipes in seed order, not in the order in which they
    // were saved.
    const savedRecipes = recipeSeeds.filter(({ id }) => savedRecipesOf(shopper).has(id));
    // Without `limit`, returns all.
    const items = savedRecipes.slice(offset, query.limit && offset + limit);
    return context.json({
      items: items.map((recipe) => toRecipe(recipe, byId, shopper, world)),
      item_count: savedRecipes.length,
    });
  });
  // The recipe is looked up first, so an unknown id is not found for guests too. Saving twice or
  // deleting an unsaved recipe has no effect.
  app.on(['POST', 'DELETE'], '/recipes/saved/:id', (context) => {
    const { id } = findRecipe(context.req.param('id'));
    savedRecipesOf(requireRegistered(context))[context.req.method === 'POST' ? 'add' : 'delete'](id);
    return context.json({});
  });
  app.get('/recipes', (context) => {
    const { shopper } = context.var;
    const { byId } = getRequestedCatalog(context, world);
    const { offset, limit } = readListQuery(context.req.queries());
    const found = searchRecipes(context.req.queries());
    const items = found.slice(offset, offset + limit).map((recipe) => toRecipe(recipe, byId, shopper, world));
    return context.json({ items, item_count: found.length });
  });
  app.get('/recipes/:id', (context) =>
    context.json(
      toRecipe(
        findRecipe(context.req.param('id')),
        getRequestedCatalog(context, world).byId,
        context.var.shopper,
        world,
      ),
    ),
  );

  site.get('/pictures/:kind{recipes|recipe-categories}/:file', (context) => {
    // `parseInt` stops at the first character that isn't a digit, so "12.svg" gives 12.
    const id = Number.parseInt(context.req.param('file'), 10);
    // The lookup uses only the id, not the kind, and tries recipes first. Recipes and categories
    // must therefore not share ids.
    const recipe = recipeSeeds.find((one) => one.id === id);
    if (recipe) return svgResponse(recipePicture(recipe));
    const category = recipeCategorySeeds.find((one) => one.id === id);
    return category ? svgResponse(recipeCategoryPicture(category)) : context.notFound();
  });
};
