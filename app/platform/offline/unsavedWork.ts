/** Text fields in forms and dialogs, and every `textarea`. */
const FIELDS = ':is(form, [role="dialog"]) input:not([type="checkbox"], [type="radio"]), textarea';

const SEARCH = 'search *, [type="search"]';

/** Detects input on the current page that a navigation would lose. */
export class UnsavedWork {
  private editedFields: Element[] = [];
  private readonly checks = new Set<() => boolean>();

  start() {
    document.addEventListener('input', ({ target }) => {
      if (!(target instanceof Element) || !target.matches(FIELDS) || target.matches(SEARCH)) return;
      this.editedFields = [...this.editedFields.filter((field) => field !== target && field.isConnected), target];
    });
  }

  /** Adds a check for work outside of text fields. Returns a function that removes it. */
  register(isUnsaved: () => boolean) {
    this.checks.add(isUnsaved);
    return () => void this.checks.delete(isUnsaved);
  }

  hasUnsavedWork() {
    return [...this.checks].some((isUnsaved) => isUnsaved()) || this.editedFields.some((field) => field.isConnected);
  }
}
