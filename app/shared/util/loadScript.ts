/**
 * Loads scripts by adding an element to the page; failures carry the script's path.
 */
class LoadScriptError extends Error {
  override name = 'LoadScriptError';

  constructor(
    message: string,
    readonly path: string,
  ) {
    super(message);
  }
}

/** Loads an external script. `timeout` is in milliseconds; 0 disables it. */
export function loadScript(path: string, timeout = 30_000): Promise<void> {
  return new Promise((resolve, reject) => {
    const script = Object.assign(document.createElement('script'), { src: path, async: true });
    script.addEventListener('load', () => resolve());
    script.addEventListener('error', () => reject(new LoadScriptError('Script failed to load', path)));
    document.body.append(script);
    // A promise settles once, so this does nothing after the script has loaded. A script that
    // times out may still run later.
    if (timeout) setTimeout(() => reject(new LoadScriptError('Script timed out', path)), timeout);
  });
}
