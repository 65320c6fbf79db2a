import type { Offer } from '../../../shared/records/offer';

/** A row of cells that scrolls by one visible width. */
export function CellSlider(_props: { items: Offer[]; location: string }) {
  return null;
}
