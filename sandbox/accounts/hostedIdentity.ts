import { HttpError, memoizeByOwner, type World } from '../world';

const MINUTES = 60_000;

/** What the hosted identity service has signed, by the signature. */
const identitySignatures = memoizeByOwner((_: World) => new Map<string, { uid: string; until: number }>());

/** Says that a shopper has signed in there. */
export function signIdentity(world: World, uid: string) {
  const signature = crypto.randomUUID();
  const now = Date.now();
  identitySignatures(world).set(signature, { uid, until: now + 5 * MINUTES });
  return { UID: uid, UIDSignature: signature, signatureTimestamp: String(Math.floor(now / 1000)) };
}

/** The shop's server believes only what is signed. */
export function verifyIdentity(world: World, data: Record<string, unknown>) {
  const { uid, until = 0 } = identitySignatures(world).get(String(data.uid_signature)) ?? {};
  if (!uid || uid !== data.uid || until < Date.now())
    throw new HttpError(401, 40101, 'We could not sign you in. Please try again.');
  return uid;
}
