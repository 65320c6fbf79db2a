import type { Services } from '../../shell/services';

/**
 * Who shops, at which store and in which way: departments, goods, prices and times are those of the three. None before
 * there is a shopper.
 */
export function placeOf({ auth, config }: Services) {
  const mode = auth.getCurrentShoppingMode() ?? config.defaultShoppingContext;
  return auth.user && JSON.stringify([auth.user.id, auth.getStore(), mode]);
}

/**
 * Keeps what was fetched for the place where the shopper shops. At another one it isn't there, whatever has led to it, and
 * is fetched again. Observers that read it follow. An answer belongs to what was `here` when it was asked for.
 */
export class KeptHere<Kept> {
  private place: string | undefined;
  private kept: Kept;

  constructor(
    private readonly services: Services,
    /** Gets what was kept for the place before. */
    private readonly startEmpty: (before?: Kept) => Kept,
  ) {
    this.kept = startEmpty();
  }

  get here(): Kept {
    const place = placeOf(this.services);
    // What is asked for before there is a shopper waits for him: it is for his first place.
    if (place && this.place && place !== this.place) this.kept = this.startEmpty(this.kept);
    this.place = place ?? this.place;
    return this.kept;
  }
}
