import { makeAutoObservable } from 'mobx';
import { observer } from 'mobx-react-lite';
import { useEffect, useRef, useState } from 'react';
import { pluralize } from '../shared/filters/text';
import { LiveRegion } from '../shared/kit/VisuallyHidden';
import { focusNewContent } from '../shared/util/pageTools';
import { useServices } from './services';
import { texts } from './texts';

/** In milliseconds. Title and item count of a page arrive within this time and are announced together. */
const ANNOUNCEMENT_DELAY = 200;

/** State of the current page that affects announcements and focus. */
export class PageStatus {
  /** Length of the page's list; `undefined` without a list. */
  itemCount: number | undefined = undefined;
  /** True after Back or Forward, when the page scrolls to its earlier position. */
  isScrollRestored = false;
  /** Result of the last action. */
  notice = '';

  constructor() {
    makeAutoObservable(this);
  }

  /** Announces the result of an action that also closes its dialog or page. Other components have their own region. */
  announce(notice: string) {
    // Only changes are announced, and only outside of an open dialog.
    this.notice = '';
    setTimeout(() => {
      this.notice = notice;
    }, ANNOUNCEMENT_DELAY);
  }
}

/**
 * Announces notices, and title, item count and page number of a new page, to screen readers. Focuses the page's heading.
 */
export const PageAnnouncer = observer(function PageAnnouncer() {
  const { get, getHistory, refocusService, rootScope, router } = useServices();
  const status = get(PageStatus);
  const { itemCount } = status;
  const { title } = rootScope;
  const [announcement, setAnnouncement] = useState('');
  const { current, params } = router.globals;
  // A new search term counts as a new page, changed filters don't.
  const page = current.name && `${current.name} ${getHistory().location.pathname} ${params.search_term}`;
  const lastPage = useRef<string | undefined>('');

  useEffect(() => {
    // The browser announces the first page itself.
    const isFirst = !lastPage.current;
    lastPage.current = page;
    if (isFirst || status.isScrollRestored) return undefined;
    const { activeElement } = document;
    const hasClickedElement = activeElement && refocusService.refocusElement?.contains(activeElement);
    // Keeps the focus in a text field, a dialog, or an element of the new page that was focused on purpose.
    if (
      activeElement?.closest(
        `input:enabled, textarea, [role="dialog"]:not([inert])${hasClickedElement ? '' : ', main'}`,
      )
    )
      return undefined;
    return focusNewContent();
  }, [status, page, refocusService]);

  useEffect(() => {
    const count = itemCount === undefined ? '' : `, ${itemCount} ${pluralize(texts.item, itemCount)}`;
    const listPage = count && params.page ? `, ${texts.page} ${params.page}` : '';
    const timer = setTimeout(() => setAnnouncement(title + count + listPage), ANNOUNCEMENT_DELAY);
    return () => clearTimeout(timer);
  }, [itemCount, params.page, title]);

  return (
    <>
      <LiveRegion>{announcement}</LiveRegion>
      <LiveRegion>{status.notice}</LiveRegion>
    </>
  );
});

/** Announces the length of the page's list together with its title. */
export function useAnnouncedItemCount(itemCount: number) {
  const status = useServices().get(PageStatus);
  useEffect(() => {
    status.itemCount = itemCount;
    return () => {
      status.itemCount = undefined;
    };
  }, [status, itemCount]);
}
