/** A random version-4 UUID. The browser's own function for it is missing where a page counts as insecure, as in some apps. */
export const createUuid = () =>
  'xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx'.replace(/[xy]/g, (place) => {
    const half = Number(crypto.getRandomValues(new Uint8Array(1))) & 15;
    return (place === 'x' ? half : (half & 3) | 8).toString(16);
  });
