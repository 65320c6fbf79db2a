import type { ComponentType } from 'react';

/**
 * Wraps a component as a markup widget that accepts only the named attributes. Values are parsed as JSON if possible;
 * an attribute without a value is `true`.
 */
export function createMarkupWidget<Props extends object>(
  Component: ComponentType<Props>,
  names: (keyof Props & string)[],
) {
  return function MarkupWidget(attributes: Record<string, string>) {
    const props = names.flatMap((name) => {
      const text = attributes[name];
      return text === undefined ? [] : [[name, parseAttribute(text)]];
    });
    return <Component {...(Object.fromEntries(props) as Props)} />;
  };
}

function parseAttribute(text: string): unknown {
  if (!text) return true;
  try {
    return JSON.parse(text);
  } catch {
    return text;
  }
}
