/*
 * Turns the attributes of a tag into props and renders the given component with them. An error
 * boundary around it shows an icon if the widget throws while rendering, so the content around it
 * stays.
 */
import type { ComponentType, ReactNode } from 'react';
import { SimpleErrorBoundary } from '../modals/ErrorBoundary';

export type TagProps = Record<string, string> & { inside?: ReactNode };

interface MarkupWidgetProps {
  Component: ComponentType<TagProps>;
  attributes: Record<string, string>;
  inside?: ReactNode;
}

/** Renders a widget of a markup tag. Attributes become string props: "banner-slug" → `bannerSlug`. */
export function MarkupWidget({ Component, attributes, inside }: MarkupWidgetProps) {
  const camelCase = (attribute: string) => attribute.replace(/-(\w)/g, (_, letter: string) => letter.toUpperCase());
  // `inside` is passed after these props, so an attribute of that name cannot replace it.
  const props = Object.entries(attributes).map(([attribute, value]) => [camelCase(attribute), value]);
  return (
    <SimpleErrorBoundary fallback={<span className="icon-error" aria-hidden="true" />}>
      <Component {...Object.fromEntries(props)} inside={inside} />
    </SimpleErrorBoundary>
  );
}
