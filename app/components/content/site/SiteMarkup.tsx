import { type ReactNode, useEffect, useEffectEvent, useRef } from 'react';
import { later } from '../../../shell/later';

interface SiteMarkupProps {
  html: string;
  /** Given the element that holds it, once it stands in the page. */
  onLoaded: (element: Element) => void;
}

/** A header or footer of the retailer's web site. It may hold the shop's own controls. */
export const SiteMarkup = later<SiteMarkupProps>(async () => {
  const { RichMarkup } = await import('../../../shared/markup/RichMarkup');
  return ({ html, onLoaded }) => (
    <Loaded key={html} onLoaded={onLoaded}>
      <RichMarkup html={html} isPagePart />
    </Loaded>
  );
});

function Loaded({ onLoaded, children }: Pick<SiteMarkupProps, 'onLoaded'> & { children: ReactNode }) {
  const element = useRef<HTMLDivElement>(null);
  const tell = useEffectEvent(onLoaded);
  useEffect(() => {
    if (element.current) tell(element.current);
  }, []);
  return <div ref={element}>{children}</div>;
}
