/*
 * Serves the membership and promotion terms as static pages, with a route for each entry of
 * `pages`.
 */
import { html } from 'hono/html';
import type { OutsideRouteModule } from './index';
import { page } from './page';

const pages = {
  'express-terms': {
    title: 'Trellisco Express Terms',
    body: html`<p>
      A membership renews by itself until you end it in your account. A trial that is cancelled runs to its end; a paid
      membership that is cancelled ends at once.
    </p>`,
  },
  'promotion-terms': {
    title: 'Promotion Terms',
    body: html`<p>A gift card gives one year of membership. It can be used once.</p>`,
  },
};

/** Terms of the Trellisco membership. */
export const trellisco: OutsideRouteModule = (outside) => {
  // The key becomes the last part of the address. Spreading the entry supplies `title` and `body`,
  // so both names must match what `page` expects.
  for (const [name, content] of Object.entries(pages))
    outside.get(`/trellisco/${name}`, (context) => context.html(page({ owner: 'Trellisco', ...content })));
};
