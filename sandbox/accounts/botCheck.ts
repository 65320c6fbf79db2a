import * as v from 'valibot';
import { HttpError, memoizeByOwner, type World } from '../world';

/** Milliseconds. */
const TOKEN_LIFETIME = 120_000;

const botChecks = memoizeByOwner((_: World) => ({ signatures: new Set<string>(), tokens: new Map<string, number>() }));

/** What requests carry that only a person may send. */
export const botCheckSchema = v.nullish(v.object({ token: v.string(), siteKey: v.string() }));

/** The shop's server vouches for the page that shows the box. */
export function issueSignature(world: World) {
  const signature = crypto.randomUUID();
  botChecks(world).signatures.add(signature);
  return signature;
}

/** Somebody has ticked the box. */
export function issueToken(world: World, signature: string) {
  if (!botChecks(world).signatures.has(signature)) throw new HttpError(400, 40001, 'This page was not signed.');
  const token = crypto.randomUUID();
  botChecks(world).tokens.set(token, Date.now() + TOKEN_LIFETIME);
  return token;
}

/** A token counts once. Only shops whose own settings ask for the check can't do without. */
export function verifyBotCheck(world: World, answer: v.InferOutput<typeof botCheckSchema>) {
  const { enabled, siteKey } = world.config.googleRecaptcha ?? {};
  if (!answer?.token && !enabled) return;
  const { tokens } = botChecks(world);
  const until = tokens.get(answer?.token ?? '') ?? 0;
  tokens.delete(answer?.token ?? '');
  if (until < Date.now() || answer?.siteKey !== siteKey)
    throw new HttpError(400, 40005, 'Please confirm that you are not a robot and try again.');
}
