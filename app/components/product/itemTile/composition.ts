import { Children, type ComponentType, isValidElement, type ReactNode } from 'react';

// biome-ignore lint/suspicious/noExplicitAny: parts differ in their props
type Part = ComponentType<any>;

/** The parts of a tile are nested or ordered incorrectly. */
export class CompositionError extends Error {
  constructor(
    readonly kind: 'wrong number' | 'wrong order' | 'missing' | 'not allowed' | 'unexpected',
    detail: string,
  ) {
    super(`${kind}: ${detail}`);
  }
}

/** Returns all descendants in document order. */
function getDescendants(children: ReactNode): { type: unknown; children: ReactNode }[] {
  const parts: ReturnType<typeof getDescendants> = [];
  Children.forEach(children, (child) => {
    if (!isValidElement<{ children?: ReactNode }>(child)) return;
    const { type, props } = child;
    parts.push({ type, children: props.children }, ...getDescendants(props.children));
  });
  return parts;
}

/** Rules for the children of a part. Each throws a `CompositionError` if it is violated. */
export function composition(children: ReactNode) {
  const parts = getDescendants(children);
  const count = (part: Part) => parts.filter(({ type }) => type === part).length;
  const rules = {
    count,

    expect(isMet: boolean, detail: string) {
      if (!isMet) throw new CompositionError('unexpected', detail);
    },

    atMost(limit: number, part: Part, detail = `${limit} at most`) {
      if (count(part) > limit) throw new CompositionError('not allowed', `${part.name}, ${detail}`);
    },

    exactlyOne(part: Part, detail = 'one and only one') {
      if (!count(part)) throw new CompositionError('missing', `${part.name}, ${detail}`);
      rules.atMost(1, part, detail);
    },

    /** If both are present, all parts of the first kind have to precede those of the second. */
    inOrder(first: Part, second: Part) {
      const types = parts.map(({ type }) => type);
      const next = types.indexOf(second);
      if (next >= 0 && types.lastIndexOf(first) > next)
        throw new CompositionError('wrong order', `${second.name} must follow ${first.name}`);
    },

    onlyInside(outer: Part, part: Part) {
      const outerParts = parts.filter(({ type }) => type === outer);
      const countInside = outerParts.reduce((sum, { children }) => sum + composition(children).count(part), 0);
      if (countInside < count(part))
        throw new CompositionError('not allowed', `${part.name}, not allowed outside of ${outer.name}`);
    },
  };
  return rules;
}
