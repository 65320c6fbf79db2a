import { lazy, type ReactNode, Suspense, useEffect, useEffectEvent, useRef } from 'react';

const RichMarkup = lazy(() => import('../../../shared/markup/RichMarkup'));

interface SiteMarkupProps {
  html: string;
  /** Given the element that holds it, once it stands in the page. */
  onLoaded: (element: Element) => void;
}

/** A header or footer of the retailer's web site. It may hold the shop's own controls. */
export function SiteMarkup({ html, onLoaded }: SiteMarkupProps) {
  return (
    <Suspense>
      <Loaded key={html} onLoaded={onLoaded}>
        <RichMarkup html={html} />
      </Loaded>
    </Suspense>
  );
}

function Loaded({ onLoaded, children }: Pick<SiteMarkupProps, 'onLoaded'> & { children: ReactNode }) {
  const element = useRef<HTMLDivElement>(null);
  const tell = useEffectEvent(onLoaded);
  useEffect(() => {
    if (element.current) tell(element.current);
  }, []);
  return <div ref={element}>{children}</div>;
}
