import axe, { type Result } from 'axe-core';
import type { ClientConfig } from './config/config';

declare global {
  interface Window {
    cypressLogAxeViolations?: (violations: Result[]) => void;
  }
}

/** Debounce in milliseconds. */
const CHECK_DELAY = 250;

/**
 * Runs axe after each change of the document, in tests and in development. Reports each violation once. Resolves to the
 * report function, or to `undefined` if it is switched off.
 */
export async function startAccessibilityObserver({ env }: ClientConfig) {
  const isCypress = 'Cypress' in window;
  if (!isCypress && env.mode !== 'dev') return undefined;
  const report = (violations: Result[]) =>
    isCypress ? window.cypressLogAxeViolations?.(violations) : console.warn('Accessibility faults:', violations);

  const known = new Set<string>();
  const isNew = (key: string) => !known.has(key) && known.add(key);
  let timer: ReturnType<typeof setTimeout>;
  const check = async () => {
    const { violations } = await axe.run(document);
    const newViolations = violations
      .map((violation) => ({
        ...violation,
        nodes: violation.nodes.filter(({ target }) => isNew(`${violation.id} ${target}`)),
      }))
      .filter(({ nodes }) => nodes.length);
    if (newViolations.length) report(newViolations);
  };
  const scheduleCheck = () => {
    clearTimeout(timer);
    timer = setTimeout(() => check().catch(console.warn), CHECK_DELAY);
  };
  new MutationObserver(scheduleCheck).observe(document, { subtree: true, childList: true, attributes: true });
  scheduleCheck();
  return report;
}
