import { getImageUrl } from '../../../shared/images/assets';
import { getBase64Image } from '../../../shared/util/pageTools';
import { loadActionsQuietly } from '../../../shell/lazyLoading';
import { prefetchPage } from '../../../shell/page';
import type { Services } from '../../../shell/services';

/** Caches what a phone needs offline: pages, images and the loyalty card. */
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
  // The phone app is shipped with the storefront's files.
  if (!mobileService.isMobileApp() && import.meta.env.PROD) await cacheFiles();
}

/** Caches all files that the page has loaded, so that the service worker can serve the storefront offline. */
async function cacheFiles() {
  if (!navigator.serviceWorker) return;
  await navigator.serviceWorker.register('/offline-worker.js');
  const { origin } = window.location;
  const scripts = [...document.scripts].map(({ src }) => src);
  const loaded = performance.getEntriesByType('resource').map(({ name }) => name);
  const isAsset = (url: string) => url.startsWith(`${origin}/assets/`);
  const page = await (await fetch('/')).text();
  // A newer release has been deployed. Its files are cached on its first visit.
  if (!scripts.some((url) => isAsset(url) && page.includes(url.slice(origin.length)))) return;
  const own = scripts.filter((url) => url.startsWith(origin));
  const files = [...new Set([`${origin}/`, ...own, ...loaded.filter(isAsset)])];
  const cache = await caches.open('kovra-shop');
  for (const { url } of await cache.keys()) if (!files.includes(url)) await cache.delete(url);
  await cache.addAll(files);
}

async function cacheImages({ imageURLService, shoppingListCache }: Services) {
  const { defaultHeaderImage, defaultProductImage } = await shoppingListCache.getCache();
  const read = (url: string) => getBase64Image(url).catch(() => undefined);
  if (!defaultProductImage)
    await shoppingListCache.setCache({ defaultProductImage: await read(imageURLService.getSearchImageUrl()) });
  if (!defaultHeaderImage)
    await shoppingListCache.setCache({
      defaultHeaderImage: await read(getImageUrl('images/header-logo.svg')),
    });
}

/** `userService` stores the card. Only a barcode image on a server has to be added. */
async function cacheLoyaltyCard({ legacyStorage, userService }: Services) {
  await userService.getLoyaltyCards();
  const card = userService.getPrimaryLoyaltyCard();
  if (!card?.barcode_image) return;
  const barcode_image = await getBase64Image(card.barcode_image);
  legacyStorage.setItem('primary-card', { ...card, barcode_image });
}
