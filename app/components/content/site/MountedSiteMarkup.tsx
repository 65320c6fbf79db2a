/*
 * Puts a header or footer into the page outside of React's control and renders the shop's widgets
 * into it. A layout effect mounts the markup, adapts its links and stores the root node and the
 * widget elements in state. The next render fills these elements through portals, and then
 * `onLoaded` gets the root. A changed `html` is not mounted again here, so `SiteMarkup` uses it as
 * the key to create a new instance.
 */
import { observer } from 'mobx-react-lite';
import { type ComponentType, useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { createPortal } from 'react-dom';
import { MarkupWidget, type TagProps } from '../../../shared/markup/MarkupWidget';
import { useServices } from '../../../shell/services';
import { widgets } from '../../../widgets';
import { toRelativeUrl } from '../../nav/side/SiteMenus';
import { mountSiteMarkup } from './mountSiteMarkup';
import type { SiteMarkupProps } from './SiteMarkup';

interface WidgetSlot {
  element: Element;
  Component: ComponentType<TagProps>;
}

/** Adds the markup to the page once, because its scripts run each time. */
export const MountedSiteMarkup = observer(function MountedSiteMarkup({
  html,
  onLoaded,
  customWidgets,
}: SiteMarkupProps) {
  const services = useServices();
  const container = useRef<HTMLDivElement>(null);
  const [mounted, setMounted] = useState<{ root: ParentNode; slots: WidgetSlot[] }>();
  // Calls the latest `onLoaded`, so a new callback alone doesn't trigger another notification.
  const notifyLoaded = useEffectEvent((root: ParentNode) => onLoaded?.(root));

  const mount = useEffectEvent((element: HTMLDivElement) => {
    const root = mountSiteMarkup(element, html);
    // Relative URLs open in the shop without a page load.
    for (const link of root.querySelectorAll('a[href]'))
      link.setAttribute('href', toRelativeUrl(link.getAttribute('href') ?? '', services));
    // Searches `element` and not `root`, because `mountSiteMarkup` moves widgets out of the shadow
    // root to children of its host. Custom widgets come last, so they win for the same tag.
    setMounted({ root, slots: prepareSlots(element, { ...widgets, ...customWidgets }) });
  });
  useLayoutEffect(() => {
    // React's strict mode runs effects twice in development. The check keeps the second run from
    // adding the markup and running its scripts again.
    if (container.current && !container.current.hasChildNodes()) mount(container.current);
  }, []);
  useEffect(() => {
    if (mounted) notifyLoaded(mounted.root);
  }, [mounted]);

  return (
    <>
      <div ref={container} />
      {mounted?.slots.map(({ element, Component }) =>
        createPortal(<MarkupWidget Component={Component} attributes={getWidgetAttributes(element)} />, element),
      )}
    </>
  );
});

/** Finds the elements for the shop's widgets and removes their content. */
function prepareSlots(container: Element, components: Record<string, ComponentType<TagProps>>) {
  const slots: WidgetSlot[] = [];
  // The list is static, so it still has elements that were inside a widget emptied earlier. The
  // `contains` check skips them.
  for (const element of container.querySelectorAll('*')) {
    const Component = components[element.localName];
    if (!Component || !container.contains(element)) continue;
    element.replaceChildren();
    slots.push({ element, Component });
  }
  return slots;
}

/** Attributes that belong to the element itself and are not passed to the widget. */
const ELEMENT_ATTRIBUTES = ['class', 'id', 'slot', 'style'];

const getWidgetAttributes = ({ attributes }: Element) =>
  Object.fromEntries(
    [...attributes].flatMap(({ name, value }) => (ELEMENT_ATTRIBUTES.includes(name) ? [] : [[name, value]])),
  );
