/*
 * Computes the distance between two positions with the haversine formula, which treats the earth
 * as a sphere, and formats it for display.
 */
import type { Store } from '../../../shared/records/store';

/** Coordinates as numbers or numeric strings. */
export type Position = Store['location'];

/**
 * In meters, like the values of `METERS`, so that dividing by one of those gives the wanted unit.
 */
const EARTH_RADIUS = 6_371_008.8;
const METERS = { miles: 1_609.344, kilometers: 1_000 };
export type DistanceUnits = keyof typeof METERS;

/**
 * `Number` accepts the numeric strings that a position may hold.
 */
const radians = (degrees: number | string) => (Number(degrees) * Math.PI) / 180;
const haversine = (angle: number) => Math.sin(angle / 2) ** 2;

/** Returns the great-circle distance. */
export function distanceBetween(from: Position, to: Position, units: DistanceUnits) {
  const [latitude, otherLatitude] = [radians(from.latitude), radians(to.latitude)];
  const longitudeDelta = radians(to.longitude) - radians(from.longitude);
  const chord =
    haversine(otherLatitude - latitude) + Math.cos(latitude) * Math.cos(otherLatitude) * haversine(longitudeDelta);
  // Rounding errors can lift the root slightly above 1, where `Math.asin` would return NaN;
  // `Math.min` prevents that.
  return (2 * EARTH_RADIUS * Math.asin(Math.min(1, Math.sqrt(chord)))) / METERS[units];
}

/** Rounds to one decimal, from 10 on to whole numbers. */
export const formatDistance = (distance: number) => distance.toFixed(distance >= 10 || distance === 0 ? 0 : 1);

export const getStoreDistance = (store: Position, reference: Position, inKilometers = false) =>
  formatDistance(distanceBetween(reference, store, inKilometers ? 'kilometers' : 'miles'));
