import * as v from 'valibot';
import { memoizeByOwner, HttpError, type World } from '../world';

/** Milliseconds. */
const LIFETIME = 120_000;

const checks = memoizeByOwner((_: World) => ({ signatures: new Set<string>(), tokens: new Map<string, number>() }));

/** What requests carry that only a person may send. */
export const botCheck = v.nullish(v.object({ token: v.string(), siteKey: v.string() }));

/** The shop's server vouches for the page that shows the box. */
export function sign(world: World) {
  const signature = crypto.randomUUID();
  checks(world).signatures.add(signature);
  return signature;
}

/** Somebody has ticked the box. */
export function issueToken(world: World, signature: string) {
  if (!checks(world).signatures.has(signature)) throw new HttpError(400, 40001, 'This page was not signed.');
  const token = crypto.randomUUID();
  checks(world).tokens.set(token, Date.now() + LIFETIME);
  return token;
}

/** A token counts once. Only shops whose own settings ask for the check can't do without. */
export function checkPerson(world: World, answer: v.InferOutput<typeof botCheck>) {
  const { enabled, siteKey } = world.config.googleRecaptcha ?? {};
  if (!answer?.token && !enabled) return;
  const { tokens } = checks(world);
  const until = tokens.get(answer?.token ?? '') ?? 0;
  tokens.delete(answer?.token ?? '');
  if (until < Date.now() || answer?.siteKey !== siteKey)
    throw new HttpError(400, 40005, 'Please confirm that you are not a robot and try again.');
}
