import type { ComponentType } from 'react';

/**
 * A component for markup, which takes the attributes of these names and no other. Attributes are texts: numbers, flags
 * and records stand in them as JSON, and one without a value is a flag.
 */
export function createMarkupWidget<Props extends object>(Component: ComponentType<Props>, names: (keyof Props & string)[]) {
  return function MarkupWidget(attributes: Record<string, string>) {
    const given = names.flatMap((name) => {
      const text = attributes[name];
      return text === undefined ? [] : [[name, read(text)]];
    });
    return <Component {...(Object.fromEntries(given) as Props)} />;
  };
}

function read(text: string): unknown {
  if (!text) return true;
  try {
    return JSON.parse(text);
  } catch {
    return text;
  }
}
