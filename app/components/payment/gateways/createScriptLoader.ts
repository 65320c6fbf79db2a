import { loadScript } from '../../../shared/util/loadScript';
import { loadOnce } from '../../../shell/lazyLoading';

/**
 * Gives what a card company's script defines on the page under that name. The script is asked for when the page hasn't
 * got it; after a failure the next call asks again.
 */
export function createScriptLoader<Global>(name: string, address: () => string, attributes?: Partial<HTMLScriptElement>) {
  const read = () => (window as unknown as Record<string, Global | undefined>)[name];
  return loadOnce(async () => {
    if (!read()) await loadScript(address(), attributes);
    const defined = read();
    if (!defined) throw new Error(`The script defines no ${name}`);
    return defined;
  });
}
