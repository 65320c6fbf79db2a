import type { Placement } from '../../../shared/records/placement';

/** Returns a fallback for a missing alternative text: the description of the target, or the name of the placement. */
export function contentAlt({ name, target = {} }: Placement) {
  const { type } = target;
  const record = type === 'collection' || type === 'product' ? target[type] : undefined;
  return record?.description || name;
}
