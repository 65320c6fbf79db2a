import type { StoreProduct } from '../../app/shared/records/product';
import type { Recipe, RecipeCategory } from '../../app/shared/records/recipe';
import { readListQuery } from '../goods/listing';
import { ratingsIn } from '../goods/personal';
import { reviewsFor } from '../goods/reviews';
import { requestedGoods } from '../goods/shopping';
import { type Area, kept, notFound, registered, type Shopper, type World } from '../world';
import { bannerPicture } from './banners';
import { type RecipeSeed, recipeCategorySeeds, recipeSeeds } from './data/recipes';

const savedBy = kept((_: Shopper) => new Set<number>());

const find = (id: string) => {
  const recipe = recipeSeeds.find((one) => String(one.id) === id);
  if (!recipe) throw notFound('Recipe');
  return recipe;
};

const pictureUrl = ({ shopUrl }: World, kind: 'recipes' | 'recipe-categories', id: number) =>
  `${shopUrl}/pictures/${kind}/${id}.svg`;

const categories = (world: World): RecipeCategory[] =>
  recipeCategorySeeds.map(({ id, name, parent }) => {
    const picture = pictureUrl(world, 'recipe-categories', id);
    const tile = { small: picture, medium: picture, large: picture };
    return { id, name, parent_id: parent ?? null, level: parent ? 1 : 0, images: { tile, header: '' }, tags: [] };
  });

const title = (tag: string) => tag.replace('_', ' ').replace(/\b./g, (first) => first.toUpperCase());

function recordOf(recipe: RecipeSeed, byId: Map<number, StoreProduct>, shopper: Shopper, world: World): Recipe {
  const { id, name, about, ingredients, directions, minutes, serves, calories, tags, products } = recipe;
  const seconds = (count: number) => count * 60;
  return {
    id,
    href: `/recipes/${id}`,
    ext_id: `RECIPE-${id}`,
    name,
    description: about,
    media: [{ image: { header: pictureUrl(world, 'recipes', id) } }],
    categories: recipe.categories.flatMap((one) => categories(world).find((category) => category.id === one) ?? []),
    ingredients,
    directions,
    nutrients: [
      { name: 'Calories', quantity: calories, uom: 'kcal' },
      { name: 'Total Fat', quantity: Math.round(calories / 30), uom: 'g' },
      { name: 'Protein', quantity: Math.round(calories / 25), uom: 'g' },
    ],
    preparation_information: {
      preparation_time: seconds(minutes.preparation),
      cook_time: seconds(minutes.cooking),
      total_time: seconds(minutes.preparation + minutes.cooking),
      serving_size: serves,
    },
    recipe_rating: ratingsIn(world).get(id) ?? { average_rating: 4.5, user_count: 12 },
    saved_count: (id % 50) + Number(savedBy(shopper).has(id)),
    tags: { tags: tags.map((tag) => ({ tag_name: tag, tag_display_name: title(tag) })) },
    products: Object.fromEntries(
      Object.entries(products).map(([group, ids]) => [group, ids.flatMap((one) => byId.get(one) ?? [])]),
    ),
  };
}

/** Recipes that have all of the words and tags, in the category or below it. */
function matching(query: Record<string, string[]>) {
  const { term = '', tags } = readListQuery(query);
  const words = term.toLowerCase().split(/\s+/);
  const category = query.recipe_category_id?.[0];
  return recipeSeeds.filter(
    (recipe) =>
      words.every((word) => `${recipe.name} ${recipe.ingredients.join(' ')}`.toLowerCase().includes(word)) &&
      tags.every((tag) => recipe.tags.includes(tag)) &&
      (!category || recipe.categories.includes(Number(category))),
  );
}

export const recipes: Area = (app, world, site) => {
  reviewsFor('recipes', (id) => find(id).id)(app, world, site);

  app.get('/recipe_categories', (context) => {
    const items = categories(world);
    return context.json({ items, item_count: items.length });
  });
  app.get('/recipe_categories/search', (context) => {
    const found = matching(context.req.queries());
    const items = recipeCategorySeeds
      .map(({ id }) => ({ id, item_count: found.filter((recipe) => recipe.categories.includes(id)).length }))
      .filter(({ item_count }) => item_count);
    return context.json({ items, item_count: items.length });
  });
  app.get('/recipes/tags', (context) => {
    const tags = [...new Set(recipeSeeds.flatMap((recipe) => recipe.tags))];
    return context.json({ tags: tags.map((tag) => ({ tag_name: tag, tag_display_name: title(tag) })) });
  });
  app.get('/recipes/saved', (context) => {
    const { shopper } = context.var;
    const { byId } = requestedGoods(context, world);
    const items = recipeSeeds.filter(({ id }) => savedBy(shopper).has(id));
    return context.json({
      items: items.map((recipe) => recordOf(recipe, byId, shopper, world)),
      item_count: items.length,
    });
  });
  app.on(['POST', 'DELETE'], '/recipes/saved/:id', (context) => {
    const { id } = find(context.req.param('id'));
    savedBy(registered(context))[context.req.method === 'POST' ? 'add' : 'delete'](id);
    return context.json({});
  });
  app.get('/recipes', (context) => {
    const { shopper } = context.var;
    const { byId } = requestedGoods(context, world);
    const { offset, limit } = readListQuery(context.req.queries());
    const found = matching(context.req.queries());
    const items = found.slice(offset, offset + limit).map((recipe) => recordOf(recipe, byId, shopper, world));
    return context.json({ items, item_count: found.length });
  });
  app.get('/recipes/:id', (context) =>
    context.json(
      recordOf(find(context.req.param('id')), requestedGoods(context, world).byId, context.var.shopper, world),
    ),
  );

  site.get('/pictures/:kind{recipes|recipe-categories}/:file', (context) => {
    const id = Number.parseInt(context.req.param('file'), 10);
    const recipe = recipeSeeds.find((one) => one.id === id);
    const category = recipeCategorySeeds.find((one) => one.id === id);
    const icons = recipe?.icons ?? category?.icon;
    return icons ? bannerPicture({ icons, colours: ['#fff5e6', '#f6cf9f'] }, 'recipes') : context.notFound();
  });
};
