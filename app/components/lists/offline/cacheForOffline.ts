import { loadActionsQuietly } from '../../../shell/lazyLoading';
import { prefetchPage } from '../../../shell/page';
import type { Services } from '../../../shell/services';

/** Fetches what a phone shows without a connection: pages, pictures, and the loyalty card. */
export async function cacheForOffline(services: Services) {
  const { config, mobileService, rootScope } = services;
  cacheLoyaltyCard(services).catch(() => {});
  rootScope.on('auth', (...[event]) => {
    if (event === 'userUpdated') cacheLoyaltyCard(services).catch(() => {});
  });
  await prefetchPage(services, 'offline');
  if (config.offlineShoppingList.enabled) {
    await prefetchPage(services, 'offlineList');
    await loadActionsQuietly().catch(() => {});
  }
  await cacheImages(services);
  // The phone app has the shop's files with it.
  if (!mobileService.isMobileApp() && import.meta.env.PROD) await cacheFiles();
}

/** All files that the page has loaded: with them the phone's browser opens the shop again without a connection. */
async function cacheFiles() {
  if (!navigator.serviceWorker) return;
  await navigator.serviceWorker.register('/offline-worker.js');
  const { origin } = window.location;
  const scripts = [...document.scripts].map(({ src }) => src);
  const loaded = performance.getEntriesByType('resource').map(({ name }) => name);
  const isAsset = (address: string) => address.startsWith(`${origin}/assets/`);
  const page = await (await fetch('/')).text();
  // A newer shop has taken the place of this one: its own first visit keeps its files.
  if (!scripts.some((address) => isAsset(address) && page.includes(address.slice(origin.length)))) return;
  const own = scripts.filter((address) => address.startsWith(origin));
  const files = [...new Set([`${origin}/`, ...own, ...loaded.filter(isAsset)])];
  const cache = await caches.open('kovra-shop');
  for (const { url } of await cache.keys()) if (!files.includes(url)) await cache.delete(url);
  await cache.addAll(files);
}

async function cacheImages({ imageURLService, shoppingListCache, utilService }: Services) {
  const { defaultHeaderImage, defaultProductImage } = await shoppingListCache.getCache();
  const read = (address: string) => utilService.getBase64Image(address).catch(() => undefined);
  if (!defaultProductImage)
    await shoppingListCache.setCache({ defaultProductImage: await read(imageURLService.getSearchImageUrl()) });
  if (!defaultHeaderImage)
    await shoppingListCache.setCache({
      defaultHeaderImage: await read(utilService.loadAssetImage('images/header-logo.svg')),
    });
}

/** `userService` keeps the card, but for a picture of the barcode that lies on a server. */
async function cacheLoyaltyCard({ legacyStorage, userService, utilService }: Services) {
  await userService.getLoyaltyCards();
  const card = userService.getPrimaryLoyaltyCard();
  if (!card?.barcode_image) return;
  const barcode_image = await utilService.getBase64Image(card.barcode_image);
  legacyStorage.setItem('primary-card', { ...card, barcode_image });
}
