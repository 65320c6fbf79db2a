/*
 * Turns the recipe texts of the category modules into typed seeds as soon as it is imported.
 * `recipeCategorySeeds` ties each text to a category, and `recipeSeeds` walks that list in order,
 * cuts the texts into paragraphs and gives each one to `parseRecipe`. That looks up the products
 * named in brackets and lets `groupProducts` sort them onto shelves. Ids come last, from the
 * position in the whole list. Because everything runs on import, a product name that `assortment`
 * lacks throws right then, before any seed can be used.
 */
import { assortment, type CatalogProduct } from '../../../products/assortment';
import { breakfast } from './breakfast';
import { chicken } from './chicken';
import { desserts } from './desserts';
import { meat } from './meat';
import { meatless } from './meatless';
import { pasta } from './pasta';
import { salads } from './salads';
import { seafood } from './seafood';
import { soups } from './soups';

/**
 * `mealkit` and `mealkitOptions` hold at most one product, and never both for the same recipe. The
 * other three share out the products of the ingredients by department.
 */
type Shelf = 'mealkit' | 'mealkitOptions' | 'fresh' | 'pantry' | 'other';

export interface RecipeSeed {
  id: number;
  name: string;
  icon: string;
  /** Starts with the top category. */
  categories: number[];
  description: string;
  /**
   * Can be longer than the products taken from it, since a line without a bracket, such as "3 qt
   * water", is kept here but adds no product.
   */
  ingredients: string[];
  directions: string[];
  minutes: { preparation: number; cooking: number };
  serves: number;
  calories: number;
  tags: string[];
  /** Ingredients, by the heading under which they are shown. */
  products: Record<Shelf, CatalogProduct[]>;
}

export interface RecipeCategorySeed {
  id: number;
  name: string;
  icon: string;
  /**
   * Just one level is followed: a recipe gets `[parent, id]`, so the parent of a parent would not
   * appear in its categories.
   */
  parent?: number;
  /**
   * A paragraph for each recipe:
   *
   *     Name 🍝 | preparation + cooking min | serves 4 | 480 kcal | tags | kit or option, and its product
   *     About it.
   *     1 lb of something [Product]; 2 of another [Product]
   *     One step.
   *     Another step.
   */
  recipes?: string;
}

/** Contains every recipe. */
export const ALL_RECIPES = 1;

/**
 * The order decides the recipe ids. The eight pasta recipes take 9001 to 9008, so the soups start
 * at 9009; moving a category, or adding a recipe anywhere but at the very end, shifts the ids of
 * all recipes after it.
 */
export const recipeCategorySeeds: RecipeCategorySeed[] = [
  { id: ALL_RECIPES, name: 'All Recipes', icon: '🥘' },
  { id: 2, name: 'Dinner', icon: '🍛' },
  { id: 21, name: 'Pasta', icon: '🍝', parent: 2, recipes: pasta },
  { id: 22, name: 'Soups & Stews', icon: '🍲', parent: 2, recipes: soups },
  { id: 23, name: 'Chicken & Turkey', icon: '🍗', parent: 2, recipes: chicken },
  { id: 24, name: 'Beef & Pork', icon: '🥩', parent: 2, recipes: meat },
  { id: 25, name: 'Fish & Seafood', icon: '🍤', parent: 2, recipes: seafood },
  { id: 26, name: 'Meatless', icon: '🥦', parent: 2, recipes: meatless },
  { id: 3, name: 'Breakfast', icon: '🥞', recipes: breakfast },
  { id: 4, name: 'Salads & Sides', icon: '🥗', recipes: salads },
  { id: 5, name: 'Desserts', icon: '🍰', recipes: desserts },
];

/**
 * Compares the whole `plainName`, capitals included, and takes the first match. Throwing makes a
 * misspelled bracket show up on import instead of as a product that is silently absent.
 */
function findProduct(name: string) {
  const product = assortment.find(({ plainName }) => plainName === name);
  if (!product) throw new Error(`Unknown product in a recipe: "${name}"`);
  return product;
}

/**
 * These must equal `department.name` to the letter, because a department in neither list ends up
 * under `other`. No name is in both lists, so an ingredient never lands on two of the three
 * shelves.
 */
const FRESH = ['Fruits & Vegetables', 'Meat & Seafood', 'Deli & Prepared Food', 'Bakery', 'Dairy & Eggs'];
const PANTRY = ['Pantry', 'Breakfast & Spreads', 'Snacks & Candy'];

/**
 * Keeps the order of the ingredients within each shelf. The kit or option is looked up separately
 * and is not taken off the other shelves: the cheeseburgers have Beef Burger Patties both as their
 * kit and as an ingredient.
 */
function groupProducts(
  products: CatalogProduct[],
  [kind, name]: [kind?: string, name?: string],
): RecipeSeed['products'] {
  const fromDepartments = (departments: string[]) =>
    products.filter(({ department }) => departments.includes(department.name));
  const mealKits = name ? [findProduct(name)] : [];
  return {
    mealkit: kind === 'kit' ? mealKits : [],
    mealkitOptions: kind === 'option' ? mealKits : [],
    fresh: fromDepartments(FRESH),
    pantry: fromDepartments(PANTRY),
    other: products.filter(({ department }) => ![...FRESH, ...PANTRY].includes(department.name)),
  };
}

/**
 * Relies on position alone: line one is the heading, line two the description, line three the
 * ingredients, and whatever follows is a step. Leaving out the description would turn the
 * ingredients into the description and the first step into the ingredients.
 */
function parseRecipe(text: string, categories: number[]): Omit<RecipeSeed, 'id'> {
  const [heading = '', description = '', ingredientList = '', ...directions] = text.split('\n');
  // Cells are told apart by their place, so a recipe with a kit but no tags still needs the empty
  // cell: "650 kcal | | kit Beef Burger Patties" gives '' for the tags and leaves the kit in the
  // sixth cell. Cells missing at the end become ''.
  const [title = '', times = '', serves = '', energy = '', tags = '', mealKits = ''] = heading.split(/\s*\|\s*/);
  // The first group is greedy, so the split is at the last space: "Slow Pot Roast 🥘" gives "Slow
  // Pot Roast" and "🥘". A title without a space matches nothing and leaves both empty.
  const [, name = '', icon = ''] = title.match(/^(.*) (\S+)$/) ?? [];
  // Takes the first two numbers, so "20 + 180 min" gives 20 and 180. A number that is missing
  // counts as 0.
  const [preparation = 0, cooking = 0] = times.match(/\d+/g)?.map(Number) ?? [];
  // The lazy first group stops before an optional bracket at the end of the line: "2 limes
  // [Limes]" gives "2 limes" and "Limes". Without a bracket the whole line is the ingredient and
  // the product stays undefined.
  const lines = ingredientList.split('; ').map((line) => line.match(/^(.*?)(?: \[(.+)\])?$/) ?? []);
  // A cell that is empty or starts with another word leaves both values undefined, and then both
  // meal kit shelves are empty.
  const [, kind, product] = mealKits.match(/^(kit|option) (.*)$/) ?? [];
  // For servings and calories, `Number` turns the match `['4']` into 4, and the null of a failed
  // match into 0.
  return {
    name,
    icon,
    categories,
    description,
    ingredients: lines.map(([, line = '']) => line),
    directions,
    minutes: { preparation, cooking },
    serves: Number(serves.match(/\d+/)),
    calories: Number(energy.match(/\d+/)),
    tags: tags.split(' ').filter(Boolean),
    products: groupProducts(
      lines.flatMap(([, , product]) => (product ? findProduct(product) : [])),
      [kind, product],
    ),
  };
}

const FIRST_ID = 9001;

/**
 * `trim` removes the line breaks just inside the backticks, which would otherwise give the first
 * recipe an empty heading. A category without a text yields a single '' when split, and the filter
 * drops it. Numbering has to wait until the lists are flattened, or each category would start
 * again at 9001.
 */
export const recipeSeeds: RecipeSeed[] = recipeCategorySeeds
  .flatMap(({ id, parent, recipes = '' }) =>
    recipes
      .trim()
      .split('\n\n')
      .filter(Boolean)
      .map((text) => parseRecipe(text, parent ? [parent, id] : [id])),
  )
  .map((recipe, index) => ({ id: FIRST_ID + index, ...recipe }));
