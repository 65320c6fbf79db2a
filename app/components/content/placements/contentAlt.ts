import type { Placement } from '../../../shared/records/placement';

/** Describes a placement's picture that the retailer has given no text: by what it leads to, or else by its name. */
export function contentAlt({ name, target = {} }: Placement) {
  const { type } = target;
  const shown = type === 'collection' || type === 'product' ? target[type] : undefined;
  return shown?.description || name;
}
