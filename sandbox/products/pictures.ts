/*
 * Draws pictures of products and categories as SVG and serves them under two routes. A route finds
 * the record, a draw function loads its emoji and places it on a colored square, and `svgResponse`
 * wraps the markup. Products with a package type get a drawn package with brand and name, unless
 * the `-inside` picture is requested. Coordinates refer to a square of 240 units, and loaded
 * emojis are shared through one map.
 */
import { readFile } from 'node:fs/promises';
import { createRequire } from 'node:module';
import type { RouteModule } from '../world';
import { allCategories, type CatalogProduct, findCatalogProduct } from './assortment';
import { brands } from './data/brands';
import { packages } from './data/packages';
import { escapeMarkup } from './escapeMarkup';

const SIZE = 240;
const DEFAULT_BACKGROUND = '#e9e2d3';
/**
 * The length is the divisor when a color is picked, so adding one changes the background of many
 * pictures.
 */
const BACKGROUNDS = ['#fdf3e4', '#eef6ea', '#fdeeee', '#eaf3fa', '#f6f0fa', '#fbf6d9', '#e9f6f3', '#f7efe7'];

/**
 * ES modules have no `require`, so one is created here to find the folder of the emoji package.
 */
const { resolve } = createRequire(import.meta.url);
/**
 * Holds promises instead of finished data, so that simultaneous requests for an icon share one
 * file read.
 */
const icons = new Map<string, Promise<string>>();

/** Returns an emoji as data URL. The file names consist of the code points. */
export function loadIcon(icon: string): Promise<string> {
  // Spreading splits by code point, not by UTF-16 unit: 🧂 gives the single entry `1f9c2`.
  const codePoints = [...icon].map((letter) => letter.codePointAt(0)?.toString(16));
  const load = async () => {
    const folder = resolve('@lobehub/fluent-emoji-3d/package.json').replace('package.json', 'assets/');
    // Tries the full name first, then the one without the variation selector `fe0f`: `2764-fe0f`
    // falls back to `2764`.
    const file = await readFile(`${folder}${codePoints.join('-')}.webp`).catch(() =>
      readFile(`${folder}${codePoints.filter((point) => point !== 'fe0f').join('-')}.webp`),
    );
    return `data:image/webp;base64,${file.toString('base64')}`;
  };
  const data = icons.get(icon) ?? load();
  icons.set(icon, data);
  return data;
}

/**
 * `x` and `y` are the center: 120 with size 152 puts the left edge at 44.
 */
export const svgImage = (data: string, x: number, y: number, size: number) =>
  `<image href="${data}" x="${x - size / 2}" y="${y - size / 2}" width="${size}" height="${size}"/>`;

const svgDocument = (background: string, content: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${SIZE} ${SIZE}"><rect width="${SIZE}" height="${SIZE}" fill="${background}"/>${content}</svg>`;

const shadow = (width: number, y = 208) =>
  `<ellipse cx="120" cy="${y}" rx="${width}" ry="8" fill="#5b4a33" fill-opacity=".14"/>`;

/** Returns at most three lines. */
function wrapText(text: string, maxLength: number): string[] {
  const result = [''];
  for (const word of text.split(' ')) {
    const line = result.at(-1) ?? '';
    // `>=` leaves room for the space: with a maximum of 14, "Sea Salt" and "Potato" (8 + 6) go on
    // separate lines. A longer single word gets its own line, uncut.
    if (line && line.length + word.length >= maxLength) result.push(word);
    else result[result.length - 1] = line ? `${line} ${word}` : word;
  }
  return result.slice(0, 3);
}

/**
 * Only `text` is escaped. `more` is inserted as it is and has to be valid attribute markup.
 */
export const svgText = (text: string, x: number, y: number, size: number, more = '') =>
  `<text x="${x}" y="${y}" font-size="${size}" text-anchor="middle" font-family="Figtree, 'Segoe UI', Helvetica, Arial, sans-serif" ${more}>${escapeMarkup(text)}</text>`;

function drawPackage({ packageType = '', brand = '', plainName }: CatalogProduct, data: string) {
  // An unknown package type is drawn as a box.
  const {
    body,
    parts = '',
    label,
    icon,
  } = packages[packageType] ?? packages.box ?? { body: '', label: [0, 0, 0], icon: 0 };
  const [middle, width, top] = label;
  const color = brands[brand]?.color ?? '#8a7f6d';
  // Shrinks long brands to fit the label: 20 letters on a width of 100 give 8.75, while short ones
  // stay at 13.
  const brandSize = Math.min(13, (width / brand.length) * 1.75);
  const text = wrapText(plainName, Math.round(width / 6.4));
  // Baseline of the first line, 8 units below the icon, which ends at `top + 24 + icon`.
  const nameTop = top + icon + 32;
  // SVG paints in document order: label and icon cover the body, the shading covers both, and
  // brand and `parts` stay on top. The clip path keeps label and shading inside the outline.
  return `${shadow(70)}
    <clipPath id="b"><path d="${body}"/></clipPath>
    <linearGradient id="s"><stop offset="0" stop-color="#000" stop-opacity=".2"/><stop offset=".22" stop-color="#fff" stop-opacity=".24"/><stop offset=".6" stop-color="#fff" stop-opacity="0"/><stop offset="1" stop-color="#000" stop-opacity=".22"/></linearGradient>
    <path d="${body}" fill="${color}" fill-rule="evenodd"/>
    <g clip-path="url(#b)">
      <rect x="0" y="${top + 20}" width="${SIZE}" height="${icon + 18 + text.length * 13}" fill="#fffdf7"/>
      ${svgImage(data, middle, top + 24 + icon / 2, icon)}
      ${text.map((line, index) => svgText(line, middle, nameTop + index * 12, 11, 'font-weight="600" fill="#33302a"')).join('')}
      <rect width="${SIZE}" height="${SIZE}" fill="url(#s)"/>
    </g>
    ${svgText(brand, middle, top + 14, brandSize, 'font-weight="800" fill="#fff"')}
    ${parts}`;
}

/** Draws one item, or three if they are sold as a set. */
function drawUnpackaged({ size }: CatalogProduct, data: string) {
  // Sizes that start this way mean one item, so `each` draws one and `3 ct` draws three.
  if (/^(each|per lb|serves)/.test(size)) return shadow(56, 196) + svgImage(data, 120, 118, 152);
  return shadow(80, 200) + svgImage(data, 120, 82, 96) + svgImage(data, 78, 144, 100) + svgImage(data, 162, 146, 100);
}

async function drawProduct(product: CatalogProduct, showsContent: boolean) {
  const data = await loadIcon(product.icon);
  // Depends only on id and department name, so a product keeps its color between requests. Id 12
  // with a name of 14 letters gives 98 % 8, index 2.
  const background =
    BACKGROUNDS[(product.id * 7 + product.department.name.length) % BACKGROUNDS.length] ?? DEFAULT_BACKGROUND;
  return svgDocument(
    background,
    product.packageType && !showsContent ? drawPackage(product, data) : drawUnpackaged(product, data),
  );
}

const drawCategory = async (icon: string, id: string) => {
  // An id that isn't numeric gives `NaN`, finds no color and gets the default.
  const background = BACKGROUNDS[Number(id) % BACKGROUNDS.length] ?? DEFAULT_BACKGROUND;
  return svgDocument(background, shadow(60, 200) + svgImage(await loadIcon(icon), 120, 118, 150));
};

/** Cached for a day. */
export const svgResponse = async (picture: Promise<string>) =>
  new Response(await picture, {
    headers: { 'Content-Type': 'image/svg+xml', 'Cache-Control': 'public, max-age=86400' },
  });

export const pictures: RouteModule = (_app, _world, site) => {
  site.get('/pictures/products/:file', (context) => {
    // `12-inside.svg` gives id 12 and the view without package. If the name doesn't fit the
    // pattern, the empty array leaves both parts undefined.
    const [, id, showsContent] = context.req.param('file').match(/^(\d+)(-inside)?\.svg$/) ?? [];
    const product = findCatalogProduct(Number(id));
    return product ? svgResponse(drawProduct(product, Boolean(showsContent))) : context.notFound();
  });
  site.get('/pictures/categories/:file', (context) => {
    // Compares the whole file name, so `07.svg` doesn't find category 7.
    const category = allCategories.find(({ id }) => `${id}.svg` === context.req.param('file'));
    return category ? svgResponse(drawCategory(category.icon, category.id)) : context.notFound();
  });
};
