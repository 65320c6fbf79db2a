/*
 * Combines the route modules into one Hono server. Each module gets the server and the shared
 * `world` and adds its own routes. A catch-all for POST requests comes last and records what no
 * module has answered in `world.outsideRequests`.
 */
import { Hono } from 'hono';
import { cors } from 'hono/cors';
import { HttpError, type World } from '../world';
import { articles } from './articles';
import { cardFields } from './cardFields';
import { cards } from './cards';
import { controls } from './controls';
import { files } from './files';
import { hostedCheckout } from './hostedCheckout';
import { identityService } from './identityService';
import { loginPages } from './loginPages';
import { loginServices } from './loginServices';
import { maps } from './maps';
import { reports } from './reports';
import { retailerSite } from './retailerSite';
import { retailerSiteFragments } from './retailerSiteFragments';
import { trellisco } from './trellisco';

export type OutsideRouteModule = (outside: Hono, world: World) => void;

const outsideRouteModules: OutsideRouteModule[] = [
  controls,
  loginPages,
  loginServices,
  identityService,
  hostedCheckout,
  cardFields,
  cards,
  maps,
  files,
  reports,
  retailerSite,
  retailerSiteFragments,
  articles,
  trellisco,
];

/** Creates the server for all external services, which have their own origin. */
export function createOutside(world: World) {
  const outside = new Hono();
  // The shop's pages have another origin, so browsers need these headers to let scripts read the
  // responses. It is registered first to cover the routes below.
  outside.use(cors());
  outside.onError((error, context) => {
    if (!(error instanceof HttpError)) throw error;
    return context.text(error.message, error.status as 400);
  });
  // Has to run before the catch-all below, because Hono tries handlers in the order of their
  // registration.
  for (const addRoutes of outsideRouteModules) addRoutes(outside, world);
  outside.get('/files/:id', (context) => {
    const file = world.files.get(context.req.param('id'));
    return file ? context.body(file.stream(), 200, { 'Content-Type': file.type }) : context.notFound();
  });
  /** Records all other requests, such as analytics events, for tests. */
  outside.post('/:service/*', async (context) => {
    const text = await context.req.text();
    // Stays the plain text if the body is not valid JSON.
    let body: unknown = text;
    try {
      body = JSON.parse(text);
    } catch {}
    // A request to `/retargeting/event` is recorded with the service "retargeting" and the whole
    // path.
    world.outsideRequests.push({ service: context.req.param('service'), path: context.req.path, body });
    return context.json({});
  });
  return outside;
}
