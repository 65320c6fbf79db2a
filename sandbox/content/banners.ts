import { iconData, image, pictureReply, write } from '../goods/pictures';
import type { Area } from '../world';
import { type PlacementSeed, placementSeeds } from './data/placements';

interface Format {
  width: number;
  height: number;
  text: number;
}

/** How large the places of a page are. */
const FORMATS: Record<string, Format> = {
  homepage_hero: { width: 1240, height: 380, text: 76 },
  mobile_homepage_hero: { width: 780, height: 480, text: 62 },
  homepage_collections: { width: 600, height: 380, text: 50 },
  recipes: { width: 640, height: 420, text: 0 },
  list: { width: 480, height: 480, text: 42 },
};
const USUAL: Format = { width: 600, height: 340, text: 44 };

type Shown = Pick<PlacementSeed, 'line' | 'icons' | 'colours'> & { headline?: string };

async function draw({ headline = '', line = '', icons = '', colours = ['#fff', '#ddd'] }: Shown, format: Format) {
  const { width, height, text } = format;
  const pictures = [...new Intl.Segmenter().segment(icons)].map(({ segment }) => segment);
  const size = Math.min(height * 0.56, (width * 0.8) / pictures.length);
  const drawn = await Promise.all(
    pictures.map(async (icon, at) => {
      const x = width / 2 + (at - (pictures.length - 1) / 2) * size * 1.04;
      return image(await iconData(icon), x, height * (headline ? 0.36 : 0.5), size);
    }),
  );
  const [light, strong] = colours;
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" width="${width}" height="${height}">
    <linearGradient id="g" x2="1" y2="1"><stop stop-color="${light}"/><stop offset="1" stop-color="${strong}"/></linearGradient>
    <rect width="${width}" height="${height}" fill="url(#g)"/>
    <circle cx="${width * 0.88}" cy="${height * 0.1}" r="${height * 0.42}" fill="#fff" fill-opacity=".28"/>
    <circle cx="${width * 0.08}" cy="${height * 0.94}" r="${height * 0.34}" fill="#fff" fill-opacity=".22"/>
    ${drawn.join('')}
    ${write(headline, width / 2, height * (line ? 0.82 : 0.88), text, 'font-weight="800" fill="#1f2d24"')}
    ${write(line, width / 2, height * 0.93, text * 0.46, 'font-weight="500" fill="#1f2d24"')}
  </svg>`;
}

export const bannerPicture = (shown: Shown, place: string) => pictureReply(draw(shown, FORMATS[place] ?? USUAL));

export const bannerUrl = (shopUrl: string, slot: string, at: number) => `${shopUrl}/pictures/banners/${slot}/${at}.svg`;

export const banners: Area = (_app, _world, site) => {
  site.get('/pictures/banners/:slot/:file', (context) => {
    const { slot, file } = context.req.param();
    const seed = placementSeeds[slot]?.[Number.parseInt(file, 10)];
    return seed ? bannerPicture(seed, slot) : context.notFound();
  });
};
