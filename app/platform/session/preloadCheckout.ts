/*
 * Asks the server for the asset paths of the hosted checkout and adds a preload link to the
 * document head for each script and stylesheet.
 */
import type { Services } from '../../shell/services';

const KINDS: Record<string, string | undefined> = { js: 'script', css: 'style' };

/** Has the browser fetch the files of the hosted checkout beforehand. */
export async function preloadOneCartCheckoutBundle({ authModule, errorReporting }: Services) {
  try {
    const { assetPaths } = await authModule.api.auth.getOneCartCheckoutAppBundle();
    const links = Object.values(assetPaths).flatMap((href) => {
      const as = KINDS[href.split('.').at(-1) ?? ''];
      // `flatMap` drops the empty array: 'a.css' gives a link, 'a.svg' none.
      return as ? Object.assign(document.createElement('link'), { rel: 'preload', href, as }) : [];
    });
    document.head.append(...links);
  } catch (failure) {
    // Reported, not rethrown: callers see no rejection.
    errorReporting.captureException(failure);
  }
}
