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

/** Keeps a session's token where the shop looks for it: runs in one of its pages. */
export const storeToken = (token: string) =>
  new Promise<void>((resolve, reject) => {
    const opening = indexedDB.open('kovra', 1);
    opening.onupgradeneeded = () => opening.result.createObjectStore('keyvaluepairs');
    opening.onerror = () => reject(opening.error);
    opening.onsuccess = () => {
      const writing = opening.result.transaction('keyvaluepairs', 'readwrite');
      writing.objectStore('keyvaluepairs').put(token, 'session-token');
      writing.oncomplete = () => {
        opening.result.close();
        resolve();
      };
    };
  });
