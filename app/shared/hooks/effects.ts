import { type RefObject, useEffect, useEffectEvent, useRef } from 'react';
import { useServices } from '../../shell/services';

/** Calls back on mount, only once even in React's strict mode. For actions that must not be repeated. */
export function useRunOnce(callback: () => void) {
  const hasRun = useRef(false);
  const run = useEffectEvent(callback);
  useEffect(() => {
    if (hasRun.current) return;
    hasRun.current = true;
    run();
  }, []);
}

/**
 * Focuses the selected element when `selector` or `skip` changes, unless `skip` is set or the focus is outside of the
 * container.
 */
export function useFocusOnChange(container: RefObject<Element | null>, selector: string, skip: boolean) {
  const previous = useRef({ selector, skip });
  useEffect(() => {
    const isSame = previous.current.selector === selector && previous.current.skip === skip;
    previous.current = { selector, skip };
    const element = container.current;
    const isFocusOutside = document.activeElement !== document.body && !element?.contains(document.activeElement);
    if (!isSame && !skip && !isFocusOutside) element?.querySelector<HTMLElement>(selector)?.focus();
  }, [container, selector, skip]);
}

/** Sets the page title until the component unmounts. */
export function usePageTitle(name?: string) {
  const { titleService } = useServices();
  useEffect(() => {
    if (!name) return;
    const title = titleService.setTitle(name);
    return () => titleService.resetTitle(title);
  }, [name, titleService]);
}

/** Like `usePageTitle`, with a text path such as "cart". */
export function useDocumentTitle(path: string) {
  const text = useServices().lang.getValue(path);
  usePageTitle(typeof text === 'string' ? text : undefined);
}
