import type { Context, Hono } from 'hono';
import * as v from 'valibot';
import type { User } from '../app/shared/records/user';
import type { ConfigLayer } from '../app/shell/config/config';
import type { ShopperSeed } from './data/shoppers';
import type { Faults } from './faults';

/** A shopper. Route modules store further data with `memoizeByOwner`. */
export interface Shopper {
  user: User;
  /** Only set for registered shoppers. */
  password?: string;
  /** Initial data of a registered test shopper. */
  seed?: ShopperSeed;
}

export interface Session {
  id: number;
  token: string;
  /** Timestamp in milliseconds. */
  expires: number;
  shopper?: Shopper;
}

/** A request that an external service has received, for assertions. */
interface OutsideRequest {
  service: string;
  path: string;
  body: unknown;
}

/** An email to a shopper. */
interface Mail {
  to: string;
  title: string;
  text: string;
  link?: { url: string; label: string };
}

/** State of a sandbox. */
export interface World {
  /** Configuration file, and the settings that the server adds later. */
  config: ConfigLayer;
  facts: ConfigLayer;
  sessions: Map<string, Session>;
  /** Registered shoppers by their name at the identity providers. */
  shoppers: Map<string, Shopper>;
  outsideRequests: OutsideRequest[];
  mails: Mail[];
  faults: Faults;
  /** Uploaded files by id. */
  files: Map<string, File>;
  /** Origins of the shop and of the external services. */
  shopUrl: string;
  outsideUrl: string;
  /** Called when a guest logs in, to merge the guest's data. */
  onLogin: ((guest: Shopper, shopper: Shopper) => void)[];
  /** Adds products to a shopper's cart; set by the cart routes. */
  fillCart: (shopper: Shopper, lines: { id: number; quantity: number }[]) => void;
}

/** App with the routes of the storefront API. `shopper` is set, except for the first requests of a session. */
export type App = Hono<{ Variables: { session: Session; shopper: Shopper } }>;

/** Adds routes to the API. `site` is for paths outside of the API, such as images. */
export type RouteModule = (app: App, world: World, site: Hono) => void;

/** Returns a function that creates a value per owner (shopper or world) on first access and caches it. */
export function memoizeByOwner<Owner extends object, Value>(make: (owner: Owner) => Value) {
  const values = new WeakMap<Owner, Value>();
  return (owner: Owner): Value => {
    if (!values.has(owner)) values.set(owner, make(owner));
    return values.get(owner) as Value;
  };
}

let lastId = 5000;
export const nextId = () => ++lastId;

/** Thrown to respond with a status and an error body. */
export class HttpError extends Error {
  constructor(
    readonly status: number,
    readonly error: number,
    message: string,
    readonly more: object = {},
  ) {
    super(message);
  }
}

export const notFound = (what: string) => new HttpError(404, 40400, `${what} not found.`);

/** Parses and validates the JSON body of a request. */
export async function parseJsonBody<Schema extends v.GenericSchema>(
  context: Context,
  schema: Schema,
): Promise<v.InferOutput<Schema>> {
  const text = await context.req.text();
  let body: unknown;
  try {
    body = text ? JSON.parse(text) : {};
  } catch {
    throw new HttpError(400, 40000, 'The request is not valid JSON.');
  }
  const { success, output, issues } = v.safeParse(schema, body);
  if (success) return output;
  const [issue] = issues;
  const field = v.getDotPath(issue) ?? 'The request';
  if (issue.received === 'undefined') throw new HttpError(400, 40001, `${field} is missing.`);
  // Custom messages are complete sentences.
  throw new HttpError(400, 40001, issue.message.endsWith('.') ? issue.message : `${field}: ${issue.message}`);
}

/** Returns the shopper. Throws a 403 for guests. */
export function requireRegistered(context: { var: { shopper: Shopper } }): Shopper {
  const { shopper } = context.var;
  if (shopper.user.status === 'trial') throw new HttpError(403, 40304, 'Log in to continue.');
  return shopper;
}
