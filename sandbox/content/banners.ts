/*
 * Draws banners as SVG and serves them by slot and position. The route looks up the seed, the
 * place chooses the format, and drawBanner lays out icons and text in fractions of that size, so
 * one seed fits different formats. The font is read once when the module loads, and each drawing
 * waits for the same promise.
 */
import { readFile } from 'node:fs/promises';
import { createRequire } from 'node:module';
import { loadIcon, svgImage, svgResponse, svgText } from '../products/pictures';
import type { RouteModule } from '../world';
import { type PlacementSeed, placementSeeds } from './data/placements';

interface Format {
  width: number;
  height: number;
  /**
   * Font size of the headline. The line below it is drawn at 0.46 of this size.
   */
  text: number;
}

/** Size of the banner by placement slot. */
const FORMATS: Record<string, Format> = {
  homepage_hero: { width: 1240, height: 380, text: 62 },
  mobile_homepage_hero: { width: 780, height: 480, text: 62 },
  homepage_collections: { width: 600, height: 380, text: 50 },
  list: { width: 480, height: 780, text: 42 },
  flyer: { width: 930, height: 800, text: 84 },
};
const DEFAULT_FORMAT: Format = { width: 600, height: 340, text: 44 };

/** Embedded, because images can't use the fonts of the page. */
const font = readFile(
  createRequire(import.meta.url).resolve('@fontsource-variable/figtree/files/figtree-latin-wght-normal.woff2'),
  'base64',
);

type BannerContent = Pick<PlacementSeed, 'line' | 'icons' | 'colors'> & { headline?: string };

async function drawBanner(
  { headline = '', line = '', icons = '', colors = ['#fff', '#ddd'] }: BannerContent,
  format: Format,
) {
  const { width, height, text } = format;
  // Splits by visible character, since an emoji can consist of several code points.
  const emojis = [...new Intl.Segmenter().segment(icons)].map(({ segment }) => segment);
  // In wide banners, the text is beside the icons instead of below them.
  const isWide = width > height * 3;
  // Of the listed formats only homepage_hero is wide: 1240 exceeds 3 * 380 = 1140. In the others,
  // the headline moves down if there is no line below it.
  const [textX, textY, lineY] = isWide ? [0.24, 0.5, 0.66] : [0.5, line ? 0.81 : 0.87, 0.93];
  const [iconX, iconY, maxWidth, step] = isWide ? [0.74, 0.5, 0.6, 0.78] : [0.5, headline ? 0.36 : 0.5, 0.8, 1.04];
  // The icons have to fit both ways: at 1240 x 380, 3 icons get 212.8 from the height, but 4 get
  // 1240 * 0.6 / 4 = 186 from the width. Without icons the division gives Infinity and the height
  // wins.
  const size = Math.min(height * 0.56, (width * maxWidth) / emojis.length);
  const drawnIcons = await Promise.all(
    emojis.map(async (icon, index) => {
      const x = width * iconX + (index - (emojis.length - 1) / 2) * size * step;
      const y = height * (isWide ? iconY + (index % 2 ? 0.1 : -0.1) : iconY);
      return svgImage(await loadIcon(icon), x, y, size);
    }),
  );
  const [light, dark] = colors;
  // Later elements cover earlier ones, so the text comes last.
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" width="${width}" height="${height}">
    <style>@font-face { font-family: Figtree; font-weight: 300 900; src: url(data:font/woff2;base64,${await font}) }</style>
    <linearGradient id="g" x2="1" y2="1"><stop stop-color="${light}"/><stop offset="1" stop-color="${dark}"/></linearGradient>
    <rect width="${width}" height="${height}" fill="url(#g)"/>
    <circle cx="${width * 0.88}" cy="${height * 0.1}" r="${height * 0.42}" fill="#fff" fill-opacity=".28"/>
    <circle cx="${width * 0.08}" cy="${height * 0.94}" r="${height * 0.34}" fill="#fff" fill-opacity=".22"/>
    ${drawnIcons.join('')}
    ${svgText(headline, width * textX, height * textY, text, 'font-weight="800" fill="#1f2d24"')}
    ${svgText(line, width * textX, height * lineY, text * 0.46, 'font-weight="500" fill="#1f2d24"')}
  </svg>`;
}

export const bannerResponse = (content: BannerContent, place: string) =>
  svgResponse(drawBanner(content, FORMATS[place] ?? DEFAULT_FORMAT));

/**
 * The index is the position in the slot's seeds, which the route reads back from the file name.
 */
export const bannerUrl = (shopUrl: string, slot: string, index: number) =>
  `${shopUrl}/pictures/banners/${slot}/${index}.svg`;

export const banners: RouteModule = (_app, _world, site) => {
  site.get('/pictures/banners/:slot/:file', (context) => {
    const { slot, file } = context.req.param();
    // parseInt ignores the ending, so "2.svg" gives 2. A name that doesn't start with a number
    // gives NaN, finds no seed and ends in a 404.
    const seed = placementSeeds[slot]?.[Number.parseInt(file, 10)];
    // `place` requests the banner in the format of another slot.
    return seed ? bannerResponse(seed, context.req.query('place') ?? slot) : context.notFound();
  });
};
