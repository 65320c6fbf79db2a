import * as v from 'valibot';
import { HttpError, memoizeByOwner, type World } from '../world';

/** In milliseconds. */
const TOKEN_LIFETIME = 120_000;

const botChecks = memoizeByOwner((_: World) => ({ signatures: new Set<string>(), tokens: new Map<string, number>() }));

/** Field of requests that are protected against bots. */
export const botCheckSchema = v.nullish(v.object({ token: v.string(), siteKey: v.string() }));

/** Returns a signature that the page needs to get tokens. */
export function issueSignature(world: World) {
  const signature = crypto.randomUUID();
  botChecks(world).signatures.add(signature);
  return signature;
}

/** Returns a token for one request. Throws if the signature is unknown. */
export function issueToken(world: World, signature: string) {
  if (!botChecks(world).signatures.has(signature)) throw new HttpError(400, 40001, 'This page was not signed.');
  const token = crypto.randomUUID();
  botChecks(world).tokens.set(token, Date.now() + TOKEN_LIFETIME);
  return token;
}

/**
 * Throws if the token is missing, expired or already used. Without a token, it only throws if the shop's configuration
 * enables the check.
 */
export function verifyBotCheck(world: World, botCheck: v.InferOutput<typeof botCheckSchema>) {
  const { enabled, siteKey } = world.config.googleRecaptcha ?? {};
  if (!botCheck?.token && !enabled) return;
  const { tokens } = botChecks(world);
  const expires = tokens.get(botCheck?.token ?? '') ?? 0;
  tokens.delete(botCheck?.token ?? '');
  if (expires < Date.now() || botCheck?.siteKey !== siteKey)
    throw new HttpError(400, 40005, 'Please confirm that you are not a robot and try again.');
}
