import { fileURLToPath } from 'node:url';
import { Hono } from 'hono';
import { build, type Rolldown } from 'vite';
import { bannerResponse } from '../content/banners';
import { phonePage } from './phonePage';

/** Script for pages of other origins: reports each page load to the simulated phone, and runs code for it. */
const REPORTER_SCRIPT = `<script>
  if (parent !== window) {
    const sendReport = (report) => parent.postMessage(report, '*');
    addEventListener('message', ({ data }) => {
      if (data && data.phoneRun !== undefined) sendReport({ phoneWindow: 'ran', run: data.phoneRun, result: (0, eval)(data.code) });
    });
    sendReport({ phoneWindow: 'loadstart', url: location.href });
  }
</script>`;

let script: Promise<string> | undefined;

async function buildShell() {
  const entry = fileURLToPath(new URL('shell.ts', import.meta.url));
  const lib = { entry, formats: ['iife' as const], name: 'phoneShell' };
  const result = await build({ configFile: false, publicDir: false, logLevel: 'warn', build: { write: false, lib } });
  const [{ output }] = result as [Rolldown.RolldownOutput];
  return output[0].code;
}

/** Serves the simulated shell as `cordova.js`. Desktop browsers get the app in a phone frame. */
export const shellFiles = new Hono()
  .get('/cordova.js', async (context) => {
    script ??= buildShell();
    return context.body(await script, 200, { 'Content-Type': 'text/javascript' });
  })
  .get('*', async ({ req, html }, next) => {
    const isDesktop = req.header('Sec-Fetch-Dest') === 'document' && !/Mobi/.test(req.header('User-Agent') ?? '');
    return isDesktop && !/\.\w+$/.test(req.path) ? html(phonePage) : next();
  });

/** Replaces `env(safe-area-inset-…)` with custom properties, because desktop browsers have no safe areas. */
export const replaceSafeAreas = (css: string) =>
  css.replace(/env\(safe-area-inset-(top|bottom)(,[^)]*)?\)/g, 'var(--safe-area-$1,0px)');

/** Banner that promotes the app in mobile browsers. */
const APP_PICTURE = '/pictures/app.svg';
const APP_BANNER = {
  headline: 'Dunmore To Go',
  line: 'Your store in your pocket',
  icons: '📱🛒',
  colors: ['#dcecff', '#7fb4f0'] as [string, string],
};

/** Adds the reporter script to pages of external services. */
export const addPageReporter = (handle: (request: Request) => Promise<Response>) => async (request: Request) => {
  if (request.url.endsWith(APP_PICTURE)) return bannerResponse(APP_BANNER, 'homepage_collections');
  const reply = await handle(request);
  if (!reply.headers.get('Content-Type')?.includes('html')) return reply;
  const { headers, status } = reply;
  // In an in-app window, the top frame is the phone.
  const page = (await reply.text()).replaceAll(' target="_top"', '');
  return new Response(page.replace('<head>', `<head>${REPORTER_SCRIPT}`), { headers, status });
};
