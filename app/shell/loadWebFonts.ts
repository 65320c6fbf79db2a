import type { ClientConfig } from './config/config';

/** Adds the stylesheets of external font services. */
export function loadWebFonts({ webfonts }: ClientConfig) {
  for (const href of webfonts?.stylesheets ?? []) {
    const link = document.createElement('link');
    link.rel = 'stylesheet';
    link.href = href;
    document.head.append(link);
  }
}
