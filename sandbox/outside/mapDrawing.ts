/*
 * Draws one imaginary region from the shared place data in two forms: a style object with embedded
 * GeoJSON for an interactive map, and an SVG string for a static one. Sea and street shapes are
 * computed once when the module loads and serve both forms, so a change to them shows in both. The
 * style leaves projection to the map renderer, while the picture projects positions to pixels
 * itself.
 */
import { cities, coast, highways, type Position } from '../data/places';

const COLORS = { land: '#f3f1ea', water: '#c7dfe8', highway: '#f0c36d', street: '#ffffff', text: '#4a5551' };
const BLOCKS = 9;
/**
 * In degrees. An unrotated grid reaches 9 blocks up and down, so it is 18 * 0.008 = 0.144 degrees
 * of latitude high.
 */
const BLOCK = 0.008;

/**
 * Two points far east close the coast line into an area. The first point is repeated because a
 * GeoJSON polygon ring must end where it starts.
 */
const sea: Position[] = [...coast, [-70, 30.7], [-70, 37.9], coast[0] as Position];

/** A grid of streets around each city center, rotated by a different angle per city. */
const streets = cities.flatMap(({ position: [x, y] }, index) => {
  // In radians, and below 1.2: the first four cities get 0, 0.7, 0.2 and 0.9.
  const angle = (index * 0.7) % 1.2;
  // Rotates first and stretches longitude by 1.2 afterwards, because a degree of longitude is
  // shorter than one of latitude here (1 / cos 34° is about 1.2). Without it, blocks would look
  // narrow.
  const point = (right: number, up: number): Position => [
    x + (right * Math.cos(angle) - up * Math.sin(angle)) * BLOCK * 1.2,
    y + (right * Math.sin(angle) + up * Math.cos(angle)) * BLOCK,
  ];
  // Offsets run from -9 to 9, which gives 19 lines in both directions, 38 per city.
  return Array.from({ length: BLOCKS * 2 + 1 }, (_, offset) => offset - BLOCKS).flatMap((offset) => [
    [point(offset, -BLOCKS), point(offset, BLOCKS)],
    [point(-BLOCKS, offset), point(BLOCKS, offset)],
  ]);
});

const feature = (kind: string, type: string, coordinates: unknown, name = '') => ({
  type: 'Feature',
  properties: { kind, name },
  geometry: { type, coordinates },
});

/**
 * The kind doubles as layer id and as filter value, so it must equal the kind given to `feature`.
 * Width grows with zoom: a highway of width 4 is 1.3 pixels wide at zoom 5 and 16 at zoom 14.
 */
const line = (kind: string, color: string, width: number, minzoom = 0) => ({
  id: kind,
  type: 'line',
  source: 'towns',
  minzoom,
  filter: ['==', ['get', 'kind'], kind],
  layout: { 'line-cap': 'round', 'line-join': 'round' },
  paint: {
    'line-color': color,
    'line-width': ['interpolate', ['exponential', 1.4], ['zoom'], 5, width / 3, 14, width * 4],
  },
});

/** Style of the interactive map, including its data. */
export const mapStyle = {
  version: 8,
  name: 'Streets',
  sources: {
    towns: {
      type: 'geojson',
      data: {
        type: 'FeatureCollection',
        features: [
          feature('sea', 'Polygon', [sea]),
          ...streets.map((street) => feature('street', 'LineString', street)),
          ...highways.map((highway) => feature('highway', 'LineString', highway)),
          ...cities.map(({ name, position }) => feature('town', 'Point', position, name)),
        ],
      },
    },
  },
  layers: [
    { id: 'land', type: 'background', paint: { 'background-color': COLORS.land } },
    {
      id: 'sea',
      type: 'fill',
      source: 'towns',
      filter: ['==', ['get', 'kind'], 'sea'],
      paint: { 'fill-color': COLORS.water },
    },
    line('street', COLORS.street, 2, 9),
    line('highway', COLORS.highway, 4),
    {
      id: 'town',
      type: 'symbol',
      source: 'towns',
      filter: ['==', ['get', 'kind'], 'town'],
      layout: { 'text-field': ['get', 'name'], 'text-font': ['sans-serif'], 'text-size': 13 },
      paint: { 'text-color': COLORS.text, 'text-halo-color': COLORS.land, 'text-halo-width': 1.5 },
    },
  ],
};

/** Returns a static map as SVG. */
export function mapPicture(center: Position, zoom: number, width: number, height: number, pins: Position[]) {
  // Width of the whole world in pixels, in Web Mercator: 65536 at zoom 7, or about 182 pixels per
  // degree of longitude.
  const world = 512 * 2 ** zoom;
  const project = ([longitude, latitude]: Position) => {
    const sine = Math.sin((latitude * Math.PI) / 180);
    return [
      (longitude / 360 + 0.5) * world,
      (0.5 - Math.log((1 + sine) / (1 - sine)) / (4 * Math.PI)) * world,
    ] as const;
  };
  const [left, top] = project(center);
  const toPixels = (position: Position) => {
    const [x, y] = project(position);
    return [Math.round(x - left + width / 2), Math.round(y - top + height / 2)] as const;
  };
  const path = (points: Position[]) => `M${points.map((point) => toPixels(point).join(' ')).join('L')}`;
  // One path element holds all lines. The "M" that starts a line lifts the pen, so separate lines
  // stay unconnected.
  const strokes = (lines: Position[][], color: string, size: number) =>
    `<path d="${lines.map(path).join('')}" fill="none" stroke="${color}" stroke-width="${size}" stroke-linejoin="round"/>`;
  // Omits names that would overlap another one.
  const labelPositions: (readonly [x: number, y: number])[] = [];
  const names = cities.map(({ name, position }) => {
    const [x, y] = toPixels(position);
    // Earlier cities win. A name left out is not recorded, so it cannot suppress later ones.
    if (labelPositions.some((other) => Math.abs(other[0] - x) < 70 && Math.abs(other[1] - y) < 14)) return '';
    labelPositions.push([x, y]);
    return `<text x="${x}" y="${y}">${name}</text>`;
  });
  const markers = pins.map((pin) => {
    const [x, y] = toPixels(pin);
    // The path starts and ends at the tip of the pin, which therefore touches the position.
    return `<path d="M${x} ${y}c-3-8-8-10-8-17a8 8 0 0 1 16 0c0 7-5 9-8 17z" fill="#17457a" stroke="#fff"/>`;
  });
  // Later elements cover earlier ones, so names and pins come last.
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">
<rect width="100%" height="100%" fill="${COLORS.land}"/><path d="${path(sea)}" fill="${COLORS.water}"/>
${zoom > 9 ? strokes(streets, COLORS.street, 3) : ''}${strokes(highways, COLORS.highway, 4)}
<g font-family="sans-serif" font-size="12" text-anchor="middle" fill="${COLORS.text}">${names.join('')}</g>${markers.join('')}</svg>`;
}
