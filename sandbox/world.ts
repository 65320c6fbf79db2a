import type { Context, Hono } from 'hono';
import * as v from 'valibot';
import type { User } from '../app/shared/records/user';
import type { ConfigLayer } from '../app/shell/config/config';
import type { ShopperSeed } from './data/shoppers';

/** A person as the server knows him: `user` holds his store and context too. Areas keep more with `kept`. */
export interface Shopper {
  user: User;
  /** Only registered shoppers have one. */
  password?: string;
  /** What a shopper who is there from the start begins with. */
  seed?: ShopperSeed;
}

export interface Session {
  id: number;
  token: string;
  /** In milliseconds. */
  expires: number;
  shopper?: Shopper;
}

/** What an outside party was sent, for tests to look at. */
export interface OutsideRequest {
  party: string;
  path: string;
  body: unknown;
}

/** Everything that one sandbox holds. */
export interface World {
  /** The shop's configuration file, and what its server adds to it later. */
  config: ConfigLayer;
  facts: ConfigLayer;
  sessions: Map<string, Session>;
  /** The registered ones, by the name that stands for them at the identity providers. */
  shoppers: Map<string, Shopper>;
  outsideRequests: OutsideRequest[];
  /** What shoppers uploaded, by id. */
  files: Map<string, File>;
  /** The origins of the shop and of the outside parties, "http://localhost:3001". */
  shopUrl: string;
  outsideUrl: string;
  /** Called when a guest signs in, with both: what he had as a guest comes along. */
  onSignIn: ((guest: Shopper, shopper: Shopper) => void)[];
  /** Puts goods into a shopper's cart; the cart's area sets it. */
  fillCart: (shopper: Shopper, lines: { id: number; quantity: number }[]) => void;
}

/** The routes of the storefront server. All but the first few of a session can rely on `shopper`. */
export type App = Hono<{ Variables: { session: Session; shopper: Shopper } }>;

/** An area adds its routes; `site` has those of the shop's address outside the API, such as pictures. */
export type RouteModule = (app: App, world: World, site: Hono) => void;

/** What an area keeps for each shopper, or for each sandbox: made when it is first asked for. */
export function memoizeByOwner<Owner extends object, Value>(make: (owner: Owner) => Value) {
  const values = new WeakMap<Owner, Value>();
  return (owner: Owner): Value => {
    if (!values.has(owner)) values.set(owner, make(owner));
    return values.get(owner) as Value;
  };
}

let lastId = 5000;
export const nextId = () => ++lastId;

/** Ends a request with the server's error body. */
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

/** The request's JSON body, checked. */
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
  // Our own sentences stand for themselves.
  throw new HttpError(400, 40001, issue.message.endsWith('.') ? issue.message : `${field}: ${issue.message}`);
}

/** The shopper, who must have signed in. */
export function requireRegistered(context: { var: { shopper: Shopper } }): Shopper {
  const { shopper } = context.var;
  if (shopper.user.status === 'trial') throw new HttpError(403, 40304, 'Log in to continue.');
  return shopper;
}
