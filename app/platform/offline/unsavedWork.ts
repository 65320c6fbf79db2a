/** Fields that the shopper fills in for something: those of forms and windows, and longer texts anywhere. */
const FIELDS = ':is(form, [role="dialog"]) input:not([type="checkbox"], [type="radio"]), textarea';

const SEARCH = 'search *, [type="search"]';

/** What the shopper has begun on this page, and would lose with it. */
export class UnsavedWork {
  private typed: Element[] = [];
  private readonly holders = new Set<() => boolean>();

  start() {
    document.addEventListener('input', ({ target }) => {
      if (!(target instanceof Element) || !target.matches(FIELDS) || target.matches(SEARCH)) return;
      this.typed = [...this.typed.filter((field) => field !== target && field.isConnected), target];
    });
  }

  /** For work that isn't typed. Returns what ends it. */
  hold(isUnsaved: () => boolean) {
    this.holders.add(isUnsaved);
    return () => void this.holders.delete(isUnsaved);
  }

  isThere() {
    return [...this.holders].some((isUnsaved) => isUnsaved()) || this.typed.some((field) => field.isConnected);
  }
}
