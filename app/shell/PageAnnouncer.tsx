import { makeAutoObservable } from 'mobx';
import { observer } from 'mobx-react-lite';
import { useEffect, useRef, useState } from 'react';
import { pluralize } from '../shared/filters/text';
import { LiveRegion } from '../shared/kit/VisuallyHidden';
import { focusNewContent } from '../shared/util/pageTools';
import { useServices } from './services';
import { texts } from './texts';

/** Milliseconds in which title and goods of a page come. */
const ANNOUNCEMENT_DELAY = 200;

/** What those who can't see the page are told of it, besides its title. */
export class PageStatus {
  /** How much the page's list holds; nothing where there is no list. */
  itemCount: number | undefined = undefined;
  /** The shopper has come back to it: it stands as he left it. */
  isScrollRestored = false;

  constructor() {
    makeAutoObservable(this);
  }
}

/** Says which page has come and how much its list holds, and starts the shopper at its heading. */
export const PageAnnouncer = observer(function PageAnnouncer() {
  const { get, getHistory, refocusService, rootScope, router } = useServices();
  const facts = get(PageStatus);
  const { itemCount } = facts;
  const { title } = rootScope;
  const [announcement, setNews] = useState('');
  const { current, params } = router.globals;
  // A further search is another page, other filters aren't.
  const page = current.name && `${current.name} ${getHistory().location.pathname} ${params.search_term}`;
  const last = useRef<string | undefined>('');

  useEffect(() => {
    // The browser itself starts with the first page.
    const isFirst = !last.current;
    last.current = page;
    if (isFirst || facts.isScrollRestored) return undefined;
    const { activeElement } = document;
    const isPressed = activeElement && refocusService.refocusElement?.contains(activeElement);
    // Who still types, is in a window, or was led to a part of the new page, is where he should be.
    if (activeElement?.closest(`input:enabled, textarea, [role="dialog"]:not([inert])${isPressed ? '' : ', #content'}`))
      return undefined;
    return focusNewContent();
  }, [facts, page, refocusService]);

  useEffect(() => {
    const count = itemCount === undefined ? '' : `, ${itemCount} ${pluralize(texts.item, itemCount)}`;
    const timer = setTimeout(() => setNews(title + count), ANNOUNCEMENT_DELAY);
    return () => clearTimeout(timer);
  }, [itemCount, title]);

  return <LiveRegion>{announcement}</LiveRegion>;
});

/** For the page's list. */
export function useAnnouncedItemCount(itemCount: number) {
  const facts = useServices().get(PageStatus);
  useEffect(() => {
    facts.itemCount = itemCount;
    return () => {
      facts.itemCount = undefined;
    };
  }, [facts, itemCount]);
}
