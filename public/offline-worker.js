// Opens the shop on a phone without a connection, with the files that its last visit has kept.
self.addEventListener('fetch', (event) => {
  const { destination, url } = event.request;
  const { origin } = self.location;
  // Files that never change the browser has by itself: only without a connection it may miss some.
  const isLeftAlone = url.startsWith(`${origin}/assets/`) && navigator.onLine;
  if (!destination || !url.startsWith(`${origin}/`) || isLeftAlone) return;
  const kept = () => caches.match(destination === 'document' ? '/' : event.request);
  event.respondWith(fetch(event.request).catch(async (failure) => (await kept()) ?? Promise.reject(failure)));
});
