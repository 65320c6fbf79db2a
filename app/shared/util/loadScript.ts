class LoadScriptError extends Error {
  override name = 'LoadScriptError';

  constructor(
    message = 'LoadScriptError',
    readonly path?: string,
    readonly opts?: object,
  ) {
    super(message);
  }
}

/**
 * Loads an external script. `opts` are properties of the script element. `timeout` is in milliseconds; 0 disables it.
 */
export function loadScript(path: string, opts: Partial<HTMLScriptElement> = {}, timeout = 30_000): Promise<void> {
  return new Promise((resolve, reject) => {
    const script = Object.assign(document.createElement('script'), opts, {
      type: 'text/javascript',
      src: path,
      async: true,
    });
    script.addEventListener('load', () => resolve());
    script.addEventListener('error', () => reject(new LoadScriptError('Script failed to load', path, opts)));
    document.body.append(script);
    if (timeout) setTimeout(() => reject(new LoadScriptError('Script timed out', path, opts)), timeout);
  });
}
