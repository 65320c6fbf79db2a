import axe, { type Result } from 'axe-core';
import type { ClientConfig } from './config/config';

declare global {
  interface Window {
    cypressLogAxeViolations?: (violations: Result[]) => void;
  }
}

const QUIET = 250;

/** Watches the document while it is tested, and reports every fault once. Gives what reports, when it runs. */
export async function startAccessibilityObserver({ env }: ClientConfig) {
  const isTested = 'Cypress' in window;
  if (!isTested && env.mode !== 'dev') return undefined;
  const report = (violations: Result[]) =>
    isTested ? window.cypressLogAxeViolations?.(violations) : console.warn('Accessibility faults:', violations);

  const known = new Set<string>();
  const isNew = (key: string) => !known.has(key) && known.add(key);
  let timer: ReturnType<typeof setTimeout>;
  const check = async () => {
    const { violations } = await axe.run(document);
    const fresh = violations
      .map((one) => ({ ...one, nodes: one.nodes.filter(({ target }) => isNew(`${one.id} ${target}`)) }))
      .filter(({ nodes }) => nodes.length);
    if (fresh.length) report(fresh);
  };
  const checkLater = () => {
    clearTimeout(timer);
    timer = setTimeout(() => check().catch(console.warn), QUIET);
  };
  new MutationObserver(checkLater).observe(document, { subtree: true, childList: true, attributes: true });
  checkLater();
  return report;
}
