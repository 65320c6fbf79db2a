/*
 * Starts the prefetches and a first copy of the loyalty card without waiting for them, then awaits
 * the two default pictures. The card is copied again whenever an `auth` event reports
 * `userUpdated`. Failures of the card copy are swallowed, so they don't hold up the pictures.
 */
import { fetchActions } from '../../../shell/later';
import { prefetchPage } from '../../../shell/page';
import type { Services } from '../../../shell/services';

/** Fetches what a phone shows without a connection: pages, pictures, and the loyalty card. */
export async function keepForOffline(services: Services) {
  const { config, rootScope } = services;
  prefetchPage(services, 'offline');
  if (config.offlineShoppingList.enabled) {
    prefetchPage(services, 'offlineList');
    fetchActions().catch(() => {});
  }
  keepCard(services).catch(() => {});
  rootScope.on('auth', (...[event]) => {
    if (event === 'userUpdated') keepCard(services).catch(() => {});
  });
  await keepPictures(services);
}

async function keepPictures({ imageURLService, shoppingListCache, utilService }: Services) {
  const { defaultHeaderImage, defaultProductImage } = await shoppingListCache.getCache();
  const read = (address: string) => utilService.getBase64Image(address).catch(() => undefined);
  // A picture that can't be read is stored as undefined, so this check is true again on the next
  // call and the read is retried.
  if (!defaultProductImage)
    await shoppingListCache.setCache({ defaultProductImage: await read(imageURLService.getSearchImageUrl()) });
  if (!defaultHeaderImage)
    await shoppingListCache.setCache({
      defaultHeaderImage: await read(utilService.loadAssetImage('images/header-logo.svg')),
    });
}

/** `userService` keeps the card, but for a picture of the barcode that lies on a server. */
async function keepCard({ legacyStorage, userService, utilService }: Services) {
  await userService.getLoyaltyCards();
  const card = userService.getPrimaryLoyaltyCard();
  if (!card?.barcode_image) return;
  // If this rejects, `setItem` isn't reached and the card stored earlier stays as it was.
  const barcode_image = await utilService.getBase64Image(card.barcode_image);
  legacyStorage.setItem('primary-card', { ...card, barcode_image });
}
