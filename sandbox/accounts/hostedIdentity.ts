import { HttpError, memoizeByOwner, type World } from '../world';

const MINUTE = 60_000;

/** User ids and expiry times by signature. */
const identitySignatures = memoizeByOwner((_: World) => new Map<string, { uid: string; expires: number }>());

/** Returns the signed fields that the hosted identity service sends to the shop after a login. Valid for 5 minutes. */
export function signIdentity(world: World, uid: string) {
  const signature = crypto.randomUUID();
  const now = Date.now();
  identitySignatures(world).set(signature, { uid, expires: now + 5 * MINUTE });
  return { UID: uid, UIDSignature: signature, signatureTimestamp: String(Math.floor(now / 1000)) };
}

/** Returns the user id. Throws a 401 if the signature is invalid or expired. */
export function verifyIdentity(world: World, data: Record<string, unknown>) {
  const { uid, expires = 0 } = identitySignatures(world).get(String(data.uid_signature)) ?? {};
  if (!uid || uid !== data.uid || expires < Date.now())
    throw new HttpError(401, 40101, 'We could not sign you in. Please try again.');
  return uid;
}
