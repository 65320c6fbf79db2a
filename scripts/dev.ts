// Development server with hot module replacement.
import { Hono } from 'hono';
import { proxy } from 'hono/proxy';
import { createServer } from 'vite';
import { port, startShop } from '../sandbox/startShop';

const pagesPort = port + 2;
/**
 * strictPort makes Vite fail when the port is taken. If it moved to another port, the proxy below
 * would still forward requests to pagesPort.
 */
const vite = await createServer({ server: { port: pagesPort, strictPort: true, hmr: { clientPort: pagesPort } } });
await vite.listen();
const pages = new Hono().all('*', ({ req }) =>
  proxy(req.url.replace(`:${port}`, `:${pagesPort}`), { raw: req.raw, headers: { ...req.header(), host: undefined } }),
);
await startShop(pages);
