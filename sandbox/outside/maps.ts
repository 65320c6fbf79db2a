/*
 * Answers map requests from the local list of cities: geocoding, the interactive style, static
 * pictures and address completion. Geocoding and completion read the typed text differently, since
 * the first looks for a city anywhere in it and the second treats it as the beginning of a postal
 * code or street address. The drawing itself is left to `mapStyle` and `mapPicture`.
 */
import type { LocationSuggestions } from '../../app/shared/records/suggestions';
import { type City, cities, type Position } from '../data/places';
import type { OutsideRouteModule } from './index';
import { mapPicture, mapStyle } from './mapDrawing';

/**
 * Degrees from a city center to the edge of its bounding box. The street grid reaches at most
 * about 0.122 degrees from the center at any rotation, so it fits.
 */
const SPAN = 0.15;
const SUGGESTIONS = 6;

/** Finds cities by a postal code or name in the text. */
function findCities(text: string): City[] {
  // Takes the first separate group of exactly five digits. Without one, `postalCode` is undefined,
  // no prefix matches and the names decide.
  const [postalCode] = text.match(/\b\d{5}\b/) ?? [];
  const byPostalCode = cities.filter(({ postalCodes }) => postalCodes.some((prefix) => postalCode?.startsWith(prefix)));
  const byName = cities.filter(({ name }) => text.toLowerCase().includes(name.toLowerCase()));
  return byPostalCode.length ? byPostalCode : byName;
}

/**
 * Cities list prefixes, so a full code is made up from the first: "282" becomes "28200".
 */
const postalCodeOf = ({ postalCodes }: City) => postalCodes[0]?.padEnd(5, '0') ?? '';

/** Completes postal codes, and addresses such as "418 west". */
function suggestLocations(query: string): LocationSuggestions['options'] {
  // "418 west" splits into "418" and "west", while "282" leaves the street empty and is completed
  // as a postal code from three digits on.
  const [, number = '', streetPrefix = ''] = query.trim().match(/^(\d*)\s*(.*)$/) ?? [];
  if (!streetPrefix)
    return cities
      .filter((city) => number.length > 2 && postalCodeOf(city).startsWith(number))
      .map((city) => ({
        label: postalCodeOf(city),
        detail: `${city.name}, ${city.province}`,
        location_type: 'postal_code',
        location: { zip_code: postalCodeOf(city), city: city.name, state: city.province },
      }));
  return cities.flatMap((city) =>
    (city.streets ?? [])
      .filter((street) => street.toLowerCase().startsWith(streetPrefix.toLowerCase()))
      .map((street) => {
        // A street typed without a house number gets 100, so that the suggestion is a complete
        // address.
        const address = [number || '100', street].join(' ');
        return {
          label: address,
          detail: `${city.name}, ${city.province}`,
          location_type: 'address',
          location: {
            address_line_1: address,
            city: city.name,
            state: city.province,
            zip_code: postalCodeOf(city),
          },
        };
      }),
  );
}

/** The map service, and the address completion of Trellisco. */
export const maps: OutsideRouteModule = (outside) => {
  outside.get('/geocoding/v5/mapbox.places/:text{.+\\.json}', (context) => {
    const text = context.req.param('text').replace(/\.json$/, '');
    const features = findCities(text).map(({ name, province, position: [longitude, latitude] }) => ({
      type: 'Feature',
      place_name: `${name}, ${province}`,
      center: [longitude, latitude],
      bbox: [longitude - SPAN, latitude - SPAN, longitude + SPAN, latitude + SPAN],
    }));
    return context.json({ type: 'FeatureCollection', features });
  });

  outside.get('/styles/v1/mapbox/:style', (context) => context.json(mapStyle));
  outside.get('/styles/v1/mapbox/:style/static/:pins/:view/:size', (context) => {
    const { pins, view, size } = context.req.param();
    // The view reads "longitude,latitude,zoom". Parts left out get defaults, but text that is no
    // number becomes NaN and leads to the 404 below.
    const [longitude = 0, latitude = 0, zoom = 7] = view.split(',').map(Number);
    // "500x300@2x" gives 500 and 300. The density suffix can be dropped because SVG scales without
    // loss.
    const [width = 500, height = 300] = size.replace('@2x', '').split('x').map(Number);
    const positions = [...pins.matchAll(/\((-?[\d.]+),(-?[\d.]+)\)/g)].map(
      ([, x, y]): Position => [Number(x), Number(y)],
    );
    if (![longitude, latitude, zoom, width, height].every(Number.isFinite)) return context.notFound();
    return context.body(mapPicture([longitude, latitude], zoom, width, height, positions), 200, {
      'Content-Type': 'image/svg+xml',
    });
  });

  outside.get('/v3/location_autocomplete', (context) =>
    context.json({ options: suggestLocations(context.req.query('query') ?? '').slice(0, SUGGESTIONS) }),
  );
};
