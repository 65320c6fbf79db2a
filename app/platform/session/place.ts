import type { Services } from '../../shell/services';

/** Who shops, at which store and in which way: departments, goods, prices and times are those of the three. */
export const placeOf = ({ auth }: Services) =>
  JSON.stringify([auth.user?.id, auth.getStore(), auth.getCurrentShoppingMode()]);

/**
 * Keeps what was fetched for the place where the shopper shops. At another one it isn't there, whatever has led to it, and
 * is fetched again. Observers that read it follow.
 */
export class KeptHere<Kept> {
  private place: string | undefined;
  private kept: Kept | undefined;

  constructor(
    private readonly services: Services,
    private readonly startEmpty: () => Kept,
  ) {}

  get here(): Kept {
    const place = placeOf(this.services);
    if (this.place !== place) this.clear();
    this.place = place;
    this.kept ??= this.startEmpty();
    return this.kept;
  }

  clear() {
    this.kept = undefined;
  }
}
