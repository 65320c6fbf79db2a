import type { PromotedMedia } from '../../../shared/records/placement';
import type { Services } from '../../../shell/services';

/** What is read here of an entry of a list: its picture says how wide it is. */
interface SpanningItem {
  promoted_media?: PromotedMedia;
}

/** An entry with the number of columns that it was given. */
type PackedItem<Item> = Item & { workingSpan: number };

/** Pixels that a column of the shop takes. */
const COLUMN_WIDTH = 230;
const MOBILE_COLUMNS = 2;

/** The promoted picture for this device. Phones also take one for desktops, if it is no wider than two columns. */
export function getDeviceMedia(media: PromotedMedia | undefined, { isMobile }: { isMobile: boolean }) {
  if (isMobile && media?.mobile) return media.mobile;
  return media?.desktop && !(isMobile && media.desktop.span > MOBILE_COLUMNS) ? media.desktop : undefined;
}

/** Packs cells of different widths into full rows. */
export class CellService {
  constructor(private readonly services: Services) {}

  /** The rows, each with as many columns as fit; later cells fill the gaps that wide ones would leave. */
  group<Item extends object>(items: readonly (Item & SpanningItem)[], columns: number): PackedItem<Item>[][] {
    if (columns <= 0) return [];
    const remaining = items.map((item) => ({ ...item, workingSpan: this.getSpan(item, columns) }));
    const rows: PackedItem<Item>[][] = [];
    while (remaining.length) rows.push(takeRow(remaining, columns));
    return rows;
  }

  /** The items in the order of their rows, or as they were where they can't be packed. */
  sort<Item extends object>(items: readonly (Item & SpanningItem)[], columns: number): readonly Item[] {
    if (!columns) return items;
    try {
      return this.group(items, columns).flat();
    } catch (error) {
      console.error(`Error: ${(error as Error).message}`);
      return items;
    }
  }

  /** The columns that the shop's view has room for. */
  getMaxCols() {
    if (this.services.mobileService.isMobile) return MOBILE_COLUMNS;
    return Math.floor((document.querySelector('.view.shop')?.clientWidth ?? 0) / COLUMN_WIDTH);
  }

  /** For developers: each cell of a row as its width, repeated as often. */
  visualizeInConsole(rows: readonly { workingSpan: number }[][]) {
    for (const row of rows)
      console.log(row.map(({ workingSpan }) => String(workingSpan).repeat(workingSpan)).join(' '));
  }

  /** For developers: packs cells of any width. */
  test() {
    const spans = [1, 1, 1, 1, 1, 2, 2, 2, 2, 3, 3, 4];
    const anySpan = () => spans[Math.floor(Math.random() * spans.length)] ?? 1;
    const items = Array.from({ length: 40 }, () => ({
      promoted_media: { desktop: { span: anySpan(), image_url: '', alt_text: '' } },
    }));
    this.visualizeInConsole(this.group(items, 7));
  }

  private getSpan({ promoted_media: media }: SpanningItem, columns: number) {
    const placed = getDeviceMedia(media, this.services.mobileService);
    if (!placed) return 1;
    if (!placed.span) throw new ReferenceError('Item does not have property "span"');
    if (placed.span > columns) throw new RangeError("The Item's width exceeds the maximum width allowed by the window");
    return placed.span;
  }
}

/** Takes the next row out of the cells that remain. */
function takeRow<Cell extends { workingSpan: number }>(remaining: Cell[], columns: number): Cell[] {
  const row: Cell[] = [];
  let width = 0;
  let position = 0;
  while (width < columns && position < remaining.length) {
    const candidate = remaining[position] as Cell;
    const last = row.at(-1);
    const swapped = width - (last?.workingSpan ?? 0) + candidate.workingSpan;
    if (width + candidate.workingSpan <= columns) {
      remaining.splice(position, 1);
      row.push(candidate);
      width += candidate.workingSpan;
    } else if (last && last.workingSpan !== candidate.workingSpan && swapped <= columns) {
      // The last cell goes to the next row: this one fills the row better.
      remaining.splice(position, 1);
      remaining.unshift(last);
      row[row.length - 1] = candidate;
      width = swapped;
      position += 1;
    } else position += 1;
  }
  return row;
}
