/**
 * Holds the browser settings for the two kinds of device, and a function that puts a session token
 * where the shop's page can read it.
 */
export const DEVICES = {
  desktop: { viewport: { width: 1280, height: 900 } },
  phone: {
    viewport: { width: 390, height: 844 },
    isMobile: true,
    hasTouch: true,
    userAgent:
      'Mozilla/5.0 (iPhone; CPU iPhone OS 18_0 like Mac OS X) AppleWebKit/605.1.15 (KHTML, like Gecko) Version/18.0 Mobile/15E148 Safari/604.1',
  },
};
export type Device = keyof typeof DEVICES;

/** Stores a session token in the shop's IndexedDB. Runs in the browser. */
export const storeToken = (token: string) =>
  new Promise<void>((resolve, reject) => {
    const request = indexedDB.open('kovra', 1);
    request.onupgradeneeded = () => request.result.createObjectStore('keyvaluepairs');
    request.onerror = () => reject(request.error);
    request.onsuccess = () => {
      const transaction = request.result.transaction('keyvaluepairs', 'readwrite');
      transaction.objectStore('keyvaluepairs').put(token, 'session-token');
      // Waits for the whole transaction, since a successful `put` alone isn't committed yet.
      // Closing the connection keeps it from blocking a later upgrade or deletion.
      transaction.oncomplete = () => {
        request.result.close();
        resolve();
      };
    };
  });
