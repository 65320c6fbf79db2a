import type { RawParams } from '@uirouter/react';
import { dequal } from 'dequal';
import type { ShopNavItem, ShopTree } from '../../../shared/records/shopTree';

const withoutEmpty = (params: RawParams = {}) =>
  Object.fromEntries(Object.entries(params).filter(([, value]) => value != null));

const isSameTarget = (entry: ShopNavItem) => (other: ShopNavItem) =>
  entry.state === other.state && dequal(withoutEmpty(entry.params), withoutEmpty(other.params));

/** Returns the menu entries before and after the current page. Wraps around at both ends. */
export function getNeighbors({ current, siblings = [] }: ShopTree) {
  const index = siblings.findIndex(isSameTarget(current));
  const [first, last] = siblings.length > 1 ? [siblings[0], siblings.at(-1)] : [];
  return { prevCategory: siblings[index - 1] ?? last, nextCategory: siblings[index + 1] ?? first };
}

/** True if the mobile menu lists the current page, so that the header can omit its name. */
export const isInMenu = ({ current, siblings = [], children }: ShopTree) =>
  !children.length && siblings.some(isSameTarget(current));
