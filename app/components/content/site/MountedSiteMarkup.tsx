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

/** It is mounted once: its scripts run with it. */
export const MountedSiteMarkup = observer(function MountedSiteMarkup({ html, onLoaded, customWidgets }: SiteMarkupProps) {
  const services = useServices();
  const container = useRef<HTMLDivElement>(null);
  const [mounted, setMounted] = useState<{ root: ParentNode; places: WidgetSlot[] }>();
  const notifyLoaded = useEffectEvent((root: ParentNode) => onLoaded?.(root));

  const mount = useEffectEvent((element: HTMLDivElement) => {
    const root = mountSiteMarkup(element, html);
    // Pages of the shop open in place.
    for (const link of root.querySelectorAll('a[href]'))
      link.setAttribute('href', toRelativeUrl(link.getAttribute('href') ?? '', services));
    setMounted({ root, places: prepareSlots(element, { ...widgets, ...customWidgets }) });
  });
  useLayoutEffect(() => {
    if (container.current && !container.current.hasChildNodes()) mount(container.current);
  }, []);
  useEffect(() => {
    if (mounted) notifyLoaded(mounted.root);
  }, [mounted]);

  return (
    <>
      <div ref={container} />
      {mounted?.places.map(({ element, Component }) =>
        createPortal(<MarkupWidget Component={Component} attributes={getWidgetAttributes(element)} />, element),
      )}
    </>
  );
});

/** The elements that the shop draws. What the site has put into them gives way. */
function prepareSlots(container: Element, components: Record<string, ComponentType<TagProps>>) {
  const places: WidgetSlot[] = [];
  for (const element of container.querySelectorAll('*')) {
    const Component = components[element.localName];
    if (!Component || !container.contains(element)) continue;
    element.replaceChildren();
    places.push({ element, Component });
  }
  return places;
}

/** These the element itself keeps. */
const ELEMENT_ATTRIBUTES = ['class', 'id', 'slot', 'style'];

const getWidgetAttributes = ({ attributes }: Element) =>
  Object.fromEntries([...attributes].flatMap(({ name, value }) => (ELEMENT_ATTRIBUTES.includes(name) ? [] : [[name, value]])));
