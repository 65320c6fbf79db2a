/*
 * Shows a page with forms that make chosen API requests fail, cancel pending failures and move the
 * clock forward. The forms post to small routes that pass the input on to `faults` or advanceDays
 * and then return to the page, which reads the current state anew on each view. This module keeps
 * no state of its own.
 */
import { html } from 'hono/html';
import type { Faults } from '../faults';
import { advanceDays } from '../orders/orderProgress';
import type { OutsideRouteModule } from './index';
import { page } from './page';

type Simulate = (faults: Faults, route: string, times: number) => void;

/**
 * The position in this list is the value that the form submits, so the page and the handler have
 * to use the same order. The methods are taken off `faults` and called on their own, so they can't
 * rely on `this`.
 */
const FAULTS: [label: string, Simulate][] = [
  ['is rejected (400)', ({ fail }, route, times) => fail(route, 400, times)],
  ['fails (500)', ({ fail }, route, times) => fail(route, 500, times)],
  [
    'fails, because the session has expired (401)',
    ({ fail }, route, times) => fail(route, 401, times, { error: 40103, message: 'Your session has expired.' }),
  ],
  ['fails, because the server is down (503)', ({ fail }, route, times) => fail(route, 503, times, { error: 50301 })],
  ['takes 5 seconds', ({ delay }, route, times) => delay(route, 5_000, times)],
  ['takes a minute', ({ delay }, route, times) => delay(route, 60_000, times)],
  ['is lost before it reaches the server', ({ loseRequest }, route, times) => loseRequest(route, times)],
  ['is processed, but its response is lost', ({ loseResponse }, route, times) => loseResponse(route, times)],
];

/**
 * Steps in days: an hour is 1/24, so advanceDays has to accept fractions.
 */
const CLOCK_STEPS = [
  ['An hour later', 1 / 24],
  ['A day later', 1],
  ['A week later', 7],
  ['A month later', 30],
] as const;

/** Page for manual tests: simulates failures of the storefront API, and advances the clock. */
export const controls: OutsideRouteModule = (outside, world) => {
  // These references are taken once, so `mails` and `faults` have to be changed in place; if the
  // world got a new array, the page would still count the old one.
  const { faults, mails, shopUrl } = world;

  outside.get('/controls', (context) => {
    // Sorts a copy, because sort works in place. The routes received so far become suggestions for
    // the input, which also accepts others.
    const routes = [...faults.receivedRoutes].sort().map((route) => html`<option>${route}</option>`);
    const pending = faults.getPending().map(({ route, times }) => html`<li class="row">${route}, ${times} ×</li>`);
    const body = html`
      <p><a href="${shopUrl}/">Shop</a> · <a href="/mails">Emails (${mails.length})</a></p>
      <h2>Simulate a failure</h2>
      <form method="post" action="/controls/fault">
        <label>
          Request
          <input
            name="route"
            list="routes"
            placeholder="PUT /cart"
            pattern="[A-Z]+ (/.*|\\*)|\\*"
            required
            aria-describedby="route-help"
          />
        </label>
        <small id="route-help">Or "GET /orders/:id" for any order, "GET *", and "*" for all requests.</small>
        <datalist id="routes">${routes}</datalist>
        <label>
          What happens
          <select name="fault">${FAULTS.map(([label], index) => html`<option value="${index}">${label}</option>`)}</select>
        </label>
        <label>How many times<input name="times" type="number" min="1" value="1" required /></label>
        <button class="button">Simulate</button>
      </form>
      ${
        pending.length
          ? html`<h2>Pending failures</h2>
              <ul>${pending}</ul>
              <form method="post" action="/controls/clear"><button class="button plain">Cancel all</button></form>`
          : ''
      }
      <h2>Advance the clock</h2>
      <p>Orders are prepared and completed, memberships renewed or ended.</p>
      <form method="post" action="/controls/clock" class="pair">
        ${CLOCK_STEPS.map(([label, days]) => html`<button class="button plain" name="days" value="${days}">${label}</button>`)}
      </form>`;
    return context.html(page({ title: 'Test controls', owner: 'Sandbox', body }));
  });

  outside.post('/controls/fault', async (context) => {
    const { route = '', fault, times } = (await context.req.parseBody()) as Record<string, string>;
    // An index outside the list does nothing and still leads back to the page. Spaces around the
    // route are removed before it is registered.
    FAULTS[Number(fault)]?.[1](faults, route.trim(), Number(times));
    // 303 makes the browser load the page with GET, so reloading it doesn't submit the form again.
    return context.redirect('/controls', 303);
  });
  outside.post('/controls/clear', (context) => {
    faults.clear();
    return context.redirect('/controls', 303);
  });
  outside.post('/controls/clock', async (context) => {
    const { days } = await context.req.parseBody();
    // The value of the pressed button arrives as text, such as "7" for a week.
    advanceDays(world, Number(days));
    return context.redirect('/controls', 303);
  });
};
