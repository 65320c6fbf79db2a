// Lets the shop start offline on phones, with the files that were cached during the last visit.
self.addEventListener('fetch', (event) => {
  const { destination, url } = event.request;
  const { origin } = self.location;
  // Immutable files are in the browser's own cache. Only offline, some may be missing there.
  const usesBrowserCache = url.startsWith(`${origin}/assets/`) && navigator.onLine;
  if (!destination || !url.startsWith(`${origin}/`) || usesBrowserCache) return;
  const getCached = () => caches.match(destination === 'document' ? '/' : event.request);
  event.respondWith(fetch(event.request).catch(async (failure) => (await getCached()) ?? Promise.reject(failure)));
});
