/*
 * Draws the SVG pictures of recipes and recipe categories: a plate with the dish on a patterned
 * tablecloth, for recipes also with ingredients around it. Both exports load their icons first and
 * pass the joined markup to `drawTable`. That function also declares the `lifted` filter that
 * `rotated` refers to, so the fragments only work inside its SVG.
 */
import { loadIcon, svgImage } from '../products/pictures';
import type { RecipeCategorySeed, RecipeSeed } from './data/recipes';

const WIDTH = 960;
const HEIGHT = 720;
/**
 * The horizontal and the vertical center, 480 and 360.
 */
const [MIDDLE, CENTER] = [WIDTH / 2, HEIGHT / 2];

/** Colors of cloth, stripes and plate rim. */
const TABLECLOTHS = [
  ['#f6dcb8', '#efcb9c', '#e2a86a'],
  ['#cfe3d2', '#bdd7c2', '#7fae8b'],
  ['#f7d3c8', '#f0c0b2', '#dd8f7c'],
  ['#cfe0ee', '#bcd2e5', '#7da4c6'],
  ['#f5e6b0', '#edd996', '#d6b04e'],
  ['#ddd3ea', '#cfc2e0', '#a58fc4'],
] as const;

/** Position, size and rotation of the ingredients around the plate. */
const INGREDIENT_POSITIONS = [
  [120, 130, 170, -14],
  [846, 148, 176, 12],
  [128, 588, 180, 10],
  [838, 584, 172, -10],
] as const;

/**
 * Rotates around the point that the callers also pass to `svgImage`, so both must receive the same
 * coordinates.
 */
const rotated = (content: string, x: number, y: number, degrees: number) =>
  `<g transform="rotate(${degrees} ${x} ${y})" filter="url(#lifted)">${content}</g>`;

function drawTable(index: number, content: string) {
  // The id selects the cloth and, by being odd or even, the direction of its pattern. As the
  // number of cloths is even, a cloth always has the same direction: ids 1 and 7 both get the
  // second cloth at 45 degrees.
  const [cloth, stripe, rim] = TABLECLOTHS[index % TABLECLOTHS.length] ?? TABLECLOTHS[0];
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${WIDTH} ${HEIGHT}" width="${WIDTH}" height="${HEIGHT}">
    <pattern id="cloth" width="96" height="96" patternUnits="userSpaceOnUse" patternTransform="rotate(${index % 2 ? 45 : -45})">
      <rect width="96" height="96" fill="${cloth}"/><rect width="48" height="96" fill="${stripe}" fill-opacity=".55"/><rect width="96" height="48" fill="${stripe}" fill-opacity=".45"/>
    </pattern>
    <radialGradient id="light" cx=".32" cy=".2" r="1"><stop stop-color="#fff" stop-opacity=".5"/><stop offset=".6" stop-color="#fff" stop-opacity="0"/><stop offset="1" stop-color="#4a3320" stop-opacity=".22"/></radialGradient>
    <radialGradient id="plate" cx=".4" cy=".34" r=".75"><stop stop-color="#fff"/><stop offset="1" stop-color="#ece7de"/></radialGradient>
    <filter id="lifted" x="-30%" y="-30%" width="160%" height="160%"><feDropShadow dx="8" dy="14" stdDeviation="11" flood-color="#3b2a18" flood-opacity=".32"/></filter>
    <rect width="${WIDTH}" height="${HEIGHT}" fill="url(#cloth)"/>
    <rect width="${WIDTH}" height="${HEIGHT}" fill="url(#light)"/>
    <g filter="url(#lifted)"><circle cx="${MIDDLE}" cy="${CENTER}" r="296" fill="url(#plate)"/></g>
    <circle cx="${MIDDLE}" cy="${CENTER}" r="280" fill="none" stroke="${rim}" stroke-width="7" stroke-opacity=".8"/>
    <circle cx="${MIDDLE}" cy="${CENTER}" r="216" fill="#fff" stroke="#d9d2c6" stroke-width="2"/>
    ${content}
  </svg>`;
}

/**
 * The rotation of 0 changes nothing, but the wrapper gives the dish its shadow.
 */
const drawDish = async (icon: string) =>
  rotated(svgImage(await loadIcon(icon), MIDDLE, CENTER, 368), MIDDLE, CENTER, 0);

/** Icons of packages whose label doesn't show the content. */
const ICON_SUBSTITUTES: Record<string, string> = { '🐮': '🥛', '🍬': '🥄' };

/** Draws the dish on a table, with up to four ingredients. */
export async function recipePicture({ id, icon, products }: RecipeSeed) {
  // Substitutes before removing duplicates, so two products that end up with the same icon are
  // drawn once.
  const icons = new Set(
    Object.values(products).flatMap((group) => group.map((product) => ICON_SUBSTITUTES[product.icon] ?? product.icon)),
  );
  // The dish is already in the center, so it shouldn't appear again at the edge.
  icons.delete(icon);
  // The icons load in parallel, but each position is fixed by the index and `Promise.all` keeps
  // the order, so the picture doesn't depend on which icon arrives first.
  const drawnIngredients = [...icons].slice(0, INGREDIENT_POSITIONS.length).map(async (ingredientIcon, index) => {
    const [x, y, size, degrees] = INGREDIENT_POSITIONS[index] ?? INGREDIENT_POSITIONS[0];
    return rotated(svgImage(await loadIcon(ingredientIcon), x, y, size), x, y, degrees);
  });
  // The dish comes last because later SVG elements cover earlier ones.
  return drawTable(id, [...(await Promise.all(drawnIngredients)), await drawDish(icon)].join(''));
}

export const recipeCategoryPicture = async ({ id, icon }: RecipeCategorySeed) => drawTable(id, await drawDish(icon));
