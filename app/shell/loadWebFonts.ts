import type { ClientConfig } from './config/config';

/** The stylesheets of font services that a build names; most have their fonts built in. */
export function loadWebFonts({ webfonts }: ClientConfig) {
  for (const href of webfonts?.stylesheets ?? []) {
    const link = document.createElement('link');
    link.rel = 'stylesheet';
    link.href = href;
    document.head.append(link);
  }
}
