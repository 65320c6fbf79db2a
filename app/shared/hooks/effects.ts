import { type RefObject, useEffect, useRef } from 'react';
import { useServices } from '../../shell/services';

/** Calls back once, as soon as the condition holds. */
export function useRunOnce(callback: () => void, condition = true) {
  const hasRun = useRef(false);
  useEffect(() => {
    if (hasRun.current || !condition) return;
    hasRun.current = true;
    callback();
  }, [callback, condition]);
}

/**
 * Focuses the element that the selector finds when one of the inputs changes, but not while `skip` is set. Who has
 * pressed something else outside is there already.
 */
export function useFocusOnChange(container: RefObject<Element | null>, selector: string, skip: boolean) {
  const last = useRef({ selector, skip });
  useEffect(() => {
    const isSame = last.current.selector === selector && last.current.skip === skip;
    last.current = { selector, skip };
    const region = container.current;
    const isElsewhere = document.activeElement !== document.body && !region?.contains(document.activeElement);
    if (!isSame && !skip && !isElsewhere) region?.querySelector<HTMLElement>(selector)?.focus();
  }, [container, selector, skip]);
}

/** Names the page in the browser's title, until the component goes. */
export function usePageTitle(name?: string) {
  const { titleService } = useServices();
  useEffect(() => {
    if (!name) return;
    const title = titleService.setTitle(name);
    return () => titleService.resetTitle(title);
  }, [name, titleService]);
}

/** The same with the text at the path. */
export function useDocumentTitle(path?: string) {
  const text = useServices().lang.getValue(path ?? '');
  usePageTitle(typeof text === 'string' ? text : undefined);
}
