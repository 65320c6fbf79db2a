/** A script that can't be had. */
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

/** Runs a script of another host. The attributes are those of its element; a time-out of 0 waits for ever. */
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
