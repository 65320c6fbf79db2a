/*
 * Checks how addresses from the map style are resolved and when the access token is added.
 */
import { expect, test } from 'vitest';
import { getMapResourceUrl } from './mapResourceUrl';

// The last two cases stay unchanged: one already has a token, and the other's host merely begins
// with the service's name, which the slash after the host in the check tells apart.
test.each([
  ['https://maps.example/styles/v1/a', 'https://maps.example/styles/v1/a?access_token=k'],
  [
    'mapbox://fonts/mapbox/Open Sans/0-255.pbf',
    'https://maps.example/fonts/v1/mapbox/Open Sans/0-255.pbf?access_token=k',
  ],
  [
    'mapbox://sprites/mapbox/streets-v9@2x.png',
    'https://maps.example/styles/v1/mapbox/streets-v9/sprite@2x.png?access_token=k',
  ],
  ['mapbox://mapbox.streets-v7', 'https://maps.example/v4/mapbox.streets-v7.json?secure&access_token=k'],
  ['https://maps.example/1.pbf?access_token=k', 'https://maps.example/1.pbf?access_token=k'],
  ['https://maps.example.com/1.pbf', 'https://maps.example.com/1.pbf'],
])('%s resolves to %s, with the token only for the map service', (url, expected) => {
  expect(getMapResourceUrl(url, 'https://maps.example', 'k')).toBe(expected);
});
