import { createUuid } from '../../shared/util/createUuid';

/** Registers the add-to-cart buttons of each product list, to find a product's position in the list's grid. */
export class AnalyticScopes {
  private readonly scopes = new Map<string, Set<Element>>();

  create() {
    const scope = createUuid();
    this.scopes.set(scope, new Set());
    return scope;
  }

  destroy(scope: string) {
    this.scopes.delete(scope);
  }

  register(scope: string | null, element: Element) {
    if (scope) this.scopes.get(scope)?.add(element);
  }

  /** Column and row in the current layout, starting at 0. */
  getGridPosition(scope: string | null, index?: number) {
    const buttons = [...((scope && this.scopes.get(scope)) || [])].filter(({ isConnected }) => isConnected);
    const [first, ...others] = buttons;
    if (!first || index === undefined) return undefined;
    let top = first.getBoundingClientRect().top;
    const place = { x: 0, y: 0 };
    for (const button of others.slice(0, index)) {
      const next = button.getBoundingClientRect().top;
      if (next > top) Object.assign(place, { x: 0, y: place.y + 1 });
      else place.x += 1;
      top = Math.max(top, next);
    }
    return place;
  }
}
