import { Hono } from 'hono';
import { proxy } from 'hono/proxy';
import { createServer } from 'vite';
import type { ProfileName } from '../sandbox/profiles';
import { serveShop } from '../sandbox/serve';

/** The shop for those who work on it: changes of its pages show at once. */
const port = Number(process.env.PORT ?? 3000);
const pagesPort = port + 2;
const vite = await createServer({ server: { port: pagesPort, strictPort: true, hmr: { clientPort: pagesPort } } });
await vite.listen();
const pages = new Hono().all('*', ({ req }) =>
  proxy(req.url.replace(`:${port}`, `:${pagesPort}`), { raw: req.raw, headers: { ...req.header(), host: undefined } }),
);
const { url } = await serveShop(port, process.env.PROFILE as ProfileName | undefined, pages);
console.log(`The shop is open: ${url}/`);
