import type { PromotedMedia } from '../../../shared/records/placement';
import type { Services } from '../../../shell/services';

/** List entry whose promoted media may span several columns. */
interface SpanningItem {
  promoted_media?: PromotedMedia;
}

/** `workingSpan`: number of columns. */
type PackedItem<Item> = Item & { workingSpan: number };

/** In pixels. */
const COLUMN_WIDTH = 230;
const MOBILE_COLUMNS = 2;

/**
 * Returns the promoted media for this device. On phones the desktop version is used if it spans at most two columns.
 */
export function getDeviceMedia(media: PromotedMedia | undefined, { isMobile }: { isMobile: boolean }) {
  if (isMobile && media?.mobile) return media.mobile;
  return media?.desktop && !(isMobile && media.desktop.span > MOBILE_COLUMNS) ? media.desktop : undefined;
}

/** Arranges cells of different widths in full rows. */
export class CellService {
  constructor(private readonly services: Services) {}

  /** Returns rows of at most `columns` columns. Narrow cells are moved forward to fill gaps. */
  group<Item extends object>(items: readonly (Item & SpanningItem)[], columns: number): PackedItem<Item>[][] {
    if (columns <= 0) return [];
    const remaining = items.map((item) => ({ ...item, workingSpan: this.getSpan(item, columns) }));
    const rows: PackedItem<Item>[][] = [];
    while (remaining.length) rows.push(takeRow(remaining, columns));
    return rows;
  }

  /** Returns the items in the order of `group`, or unchanged if a span is invalid. */
  sort<Item extends object>(items: readonly (Item & SpanningItem)[], columns: number): readonly Item[] {
    if (!columns) return items;
    try {
      return this.group(items, columns).flat();
    } catch (error) {
      console.error(`Error: ${(error as Error).message}`);
      return items;
    }
  }

  /** Returns how many columns fit in the shop view. */
  getMaxCols() {
    if (this.services.mobileService.isMobile) return MOBILE_COLUMNS;
    return Math.floor((document.querySelector('.view.shop')?.clientWidth ?? 0) / COLUMN_WIDTH);
  }

  private getSpan({ promoted_media: media }: SpanningItem, columns: number) {
    const placed = getDeviceMedia(media, this.services.mobileService);
    if (!placed) return 1;
    if (!placed.span) throw new ReferenceError('Item does not have property "span"');
    if (placed.span > columns) throw new RangeError("The Item's width exceeds the maximum width allowed by the window");
    return placed.span;
  }
}

/** Removes the cells of the next row from `remaining` and returns them. */
function takeRow<Cell extends { workingSpan: number }>(remaining: Cell[], columns: number): Cell[] {
  const row: Cell[] = [];
  let width = 0;
  let position = 0;
  while (width < columns && position < remaining.length) {
    const candidate = remaining[position] as Cell;
    const last = row.at(-1);
    const swappedWidth = width - (last?.workingSpan ?? 0) + candidate.workingSpan;
    if (width + candidate.workingSpan <= columns) {
      remaining.splice(position, 1);
      row.push(candidate);
      width += candidate.workingSpan;
    } else if (last && last.workingSpan !== candidate.workingSpan && swappedWidth <= columns) {
      // The candidate fills the row better than the last cell, which moves to the next row.
      remaining.splice(position, 1);
      remaining.unshift(last);
      row[row.length - 1] = candidate;
      width = swappedWidth;
      position += 1;
    } else position += 1;
  }
  return row;
}
