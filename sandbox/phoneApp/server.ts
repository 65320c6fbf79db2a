import { fileURLToPath } from 'node:url';
import { Hono } from 'hono';
import { build, type Rolldown } from 'vite';
import { bannerResponse } from '../content/banners';
import { phonePage } from './phonePage';

/** Tells the phone of each page of another origin, and runs what the phone wants to run there. */
const REPORTER_SCRIPT = `<script>
  if (parent !== window) {
    const tell = (report) => parent.postMessage(report, '*');
    addEventListener('message', ({ data }) => {
      if (data && data.phoneRun !== undefined) tell({ phoneWindow: 'ran', run: data.phoneRun, result: (0, eval)(data.code) });
    });
    tell({ phoneWindow: 'loadstart', url: location.href });
  }
</script>`;

let script: Promise<string> | undefined;

async function buildShell() {
  const entry = fileURLToPath(new URL('shell.ts', import.meta.url));
  const lib = { entry, formats: ['iife' as const], name: 'phoneShell' };
  const built = await build({ configFile: false, publicDir: false, logLevel: 'warn', build: { write: false, lib } });
  const [{ output }] = built as [Rolldown.RolldownOutput];
  return output[0].code;
}

/** What the app's shell adds to the shop. On a desktop computer a phone stands around it. */
export const shellFiles = new Hono()
  .get('/cordova.js', async (context) => {
    script ??= buildShell();
    return context.body(await script, 200, { 'Content-Type': 'text/javascript' });
  })
  .get('*', async ({ req, html }, next) => {
    const isDesktop = req.header('Sec-Fetch-Dest') === 'document' && !/Mobi/.test(req.header('User-Agent') ?? '');
    return isDesktop && !/\.\w+$/.test(req.path) ? html(phonePage) : next();
  });

/** A browser says nothing of a notch: the phone does, by properties that it sets. */
export const replaceSafeAreas = (css: string) =>
  css.replace(/env\(safe-area-inset-(top|bottom)(,[^)]*)?\)/g, 'var(--safe-area-$1,0px)');

/** What invites shoppers in a phone's browser to the app. */
const APP_PICTURE = '/pictures/app.svg';
const APP_BANNER = {
  headline: 'Dunmore To Go',
  line: 'Your store in your pocket',
  icons: '📱🛒',
  colours: ['#dcecff', '#7fb4f0'] as [string, string],
};

/** Pages of other parties as they are in windows of the app. */
export const addPageReporter = (answer: (request: Request) => Promise<Response>) => async (request: Request) => {
  if (request.url.endsWith(APP_PICTURE)) return bannerResponse(APP_BANNER, 'homepage_collections');
  const reply = await answer(request);
  if (!reply.headers.get('Content-Type')?.includes('html')) return reply;
  const { headers, status } = reply;
  // Such a window has nothing around it.
  const page = (await reply.text()).replaceAll(' target="_top"', '');
  return new Response(page.replace('<head>', `<head>${REPORTER_SCRIPT}`), { headers, status });
};
