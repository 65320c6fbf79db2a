import { loadScript } from '../../../shared/util/loadScript';
import { loadOnce } from '../../../shell/lazyLoading';

/**
 * Returns a function that loads a script and resolves to the global variable that the script defines. Doesn't load the
 * script again if the global exists. Retries after a failure.
 */
export function createScriptLoader<Global>(name: string, getUrl: () => string) {
  const read = () => (window as unknown as Record<string, Global | undefined>)[name];
  return loadOnce(async () => {
    if (!read()) await loadScript(getUrl());
    const defined = read();
    if (!defined) throw new Error(`The script did not define "${name}"`);
    return defined;
  });
}
