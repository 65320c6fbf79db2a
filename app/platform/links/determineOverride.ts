/*
 * Works out which changes to the shopper's store, shopping mode and postal code a link calls for.
 * The requested mode is first mapped to one that the shop has and then compared with the user's
 * current context; only if something differs are stores fetched to see whether the combination
 * works. The result holds the changes and, if the shopper still has to choose something, the
 * selector step for it. An empty payload means that the link changes nothing.
 */
import type { Id } from '../../shared/records/common';
import type { Store } from '../../shared/records/store';
import type { ShoppingMode, User } from '../../shared/records/user';
import type { ClientConfig } from '../../shell/config/config';
import type { Services } from '../../shell/services';
import { isShoppingMode } from './contextParams';
import { contextForMode, type OverridePayload, type OverrideRequest } from './userOverridesService';

interface DeterminedOverride {
  overridePayload: OverridePayload;
  /** Step of the shopping selector for data that the link lacks. */
  shoppingSelectorStep?: 'shoppingContext' | 'storeSelector';
}

const supportsMode: Record<ShoppingMode, (store: Store) => boolean> = {
  pickup: (store) => store.show_pickup,
  delivery: (store) => store.show_delivery,
  catering: (store) => Boolean(store.show_catering),
  // No flag of the store decides this mode, so the store search below sends no filter for it
  // either.
  instore: () => true,
};

/**
 * Compares as text, so 12 equals "12"; null, undefined and "" count as the same missing id.
 */
const isSame = (one?: Id | null, other?: Id | null) => String(one ?? '') === String(other ?? '');

/** Maps a mode that the shop doesn't have to its `behaveAs` mode. Throws for unavailable modes. */
function resolveMode(
  { newContext, newZip }: OverrideRequest,
  { shoppingSelector }: ClientConfig,
): ShoppingMode | undefined {
  const entries = shoppingSelector as Record<string, { exists?: boolean; behaveAs?: string } | undefined>;
  const requested = isShoppingMode(newContext) ? entries[newContext] : undefined;
  // `behaveAs` counts only for a mode that doesn't exist: with `exists: false` and `behaveAs:
  // 'pickup'`, catering becomes pickup.
  const mode = (!requested?.exists && requested?.behaveAs) || newContext;
  // Checked after the mapping, so a mode that behaves as delivery may bring a postal code. One
  // without any mode throws, too; the code below can therefore rely on `newZip` implying delivery.
  if (newZip && mode !== 'delivery') throw new Error('A postal code is only supported for delivery');
  if (!mode) return undefined;
  if (!isShoppingMode(mode) || !entries[mode]?.exists) throw new Error(`The shop has no mode "${mode}"`);
  return mode;
}

/**
 * Determines the user's changes for the store, mode and postal code of a link. Rejects if no store supports the
 * combination.
 */
export async function determineOverride(
  { config, storesService }: Services,
  request: OverrideRequest,
  user?: User,
): Promise<DeterminedOverride> {
  const { newStoreId, newZip } = request;
  const newContext = resolveMode(request, config);
  const { intent, shopping_mode, deliveryPostalCode } = user?.context ?? {};
  const store = user?.store?.id;
  const fullZip = user?.context ? deliveryPostalCode || user.store?.address?.postal_code : undefined;
  // Cuts "12345-6789" to "12345", so that a link with the short form is not taken for a change.
  const zip = fullZip?.includes('-') ? fullZip.slice(0, 5) : fullZip;

  const isNewStore = Boolean(newStoreId) && !isSame(newStoreId, store);
  const isNewZip = Boolean(newZip) && newZip !== zip;
  // Always set for catering, whose `intent` is "pickup".
  const isNewContext = newContext && (newContext !== shopping_mode || newContext === 'catering');
  // Compares the mode again instead of using `isNewContext`, which is set for catering even if the
  // shopper is already in that mode.
  if (!isNewStore && !isNewZip && !(newContext && newContext !== shopping_mode)) return { overridePayload: {} };

  // Spreading a falsy value adds nothing: unchanged parts are absent from the payload, not
  // `undefined`.
  const base: OverridePayload = {
    ...((isNewContext || isNewZip) && {
      context: { ...(isNewContext && contextForMode(newContext)), ...(isNewZip && { deliveryPostalCode: newZip }) },
    }),
    ...(isNewStore && { store_id: newStoreId }),
  };

  async function determine(): Promise<DeterminedOverride> {
    const targetMode = newContext ?? intent ?? undefined;
    const targetStore = newStoreId || store;
    const targetZip = targetMode === 'delivery' ? newZip || zip : undefined;

    // With a known store and no postal code to check, that store's own flags decide.
    if (targetStore && !targetZip) {
      const target = await storesService.fetchOne(targetStore);
      if (!targetMode || supportsMode[targetMode](target))
        return { overridePayload: base, shoppingSelectorStep: newContext === 'delivery' ? 'storeSelector' : undefined };
      // Without a new mode, the link can only have changed the store. It is kept, and the
      // shopper's mode, which it lacks, is cleared to be chosen again.
      if (!newContext)
        return {
          overridePayload: { context: { intent: null }, store_id: newStoreId },
          shoppingSelectorStep: 'shoppingContext',
        };
      // The link asked for the mode only, so the shopper's current store gives way. If it named
      // both, neither may be dropped silently.
      if (!newStoreId) return selectStoreFor(newContext);
      throw new Error(`The store does not offer ${newContext}`);
    }

    const offered = await storesService.fetch({
      ...(targetMode && targetMode !== 'instore' && { [`show_${targetMode}`]: true }),
      ...(targetZip && { delivery_postal_code: targetZip }),
    });
    const candidates = targetStore ? offered.filter(({ id }) => isSame(id, targetStore)) : offered;
    if (candidates[0]) {
      // A store is picked only for a shopper who has none; otherwise `base` names the new store or
      // leaves the current one.
      const isChosenHere = !targetStore && newContext === 'delivery' && newZip;
      return { overridePayload: isChosenHere ? { ...base, store_id: candidates[0].id } : base };
    }
    if (!newContext) {
      // The result isn't needed, but a rejected lookup must end here, before a payload names that
      // store. The cast holds because only a new store leads here without a new mode.
      await storesService.fetchOne(newStoreId as Id);
      return {
        overridePayload: { ...base, context: { ...base.context, intent: null } },
        shoppingSelectorStep: 'shoppingContext',
      };
    }
    if (newContext !== 'delivery' || (!newStoreId && !newZip)) return selectStoreFor(newContext);
    // The new store delivers, just not to the shopper's old postal code: the store stays and the
    // code is cleared.
    if (newStoreId && !newZip && zip && (await storesService.fetchOne(newStoreId)).show_delivery)
      return {
        overridePayload: { ...base, context: { ...base.context, deliveryPostalCode: null } },
        shoppingSelectorStep: 'storeSelector',
      };
    // The current store doesn't serve the new postal code, so the first one that does replaces it.
    if (newZip && !newStoreId && store) {
      const [first] = await storesService.fetch({ show_delivery: true, delivery_postal_code: newZip });
      if (first) return { overridePayload: { ...base, store_id: first.id } };
    }
    throw new Error('No store delivers there');
  }

  const determined = await determine();
  const { context } = determined.overridePayload;
  // Carries the current postal code over into a changed context that names none. The comparison
  // with `undefined` matters: a `null` set above means cleared and must stay.
  if (!zip || !context || context.deliveryPostalCode !== undefined) return determined;
  const completed = { ...context, deliveryPostalCode: zip };
  return { ...determined, overridePayload: { ...determined.overridePayload, context: completed } };
}

/** Sets the mode and clears the store: the shopper has to select one that supports the mode. */
const selectStoreFor = (mode: ShoppingMode): DeterminedOverride => ({
  overridePayload: { context: contextForMode(mode), store_id: null },
  shoppingSelectorStep: 'storeSelector',
});
