/** Returns a random UUID (version 4). `crypto.randomUUID` is missing in insecure contexts, such as some web views. */
export const createUuid = () =>
  'xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx'.replace(/[xy]/g, (char) => {
    const bits = Number(crypto.getRandomValues(new Uint8Array(1))) & 15;
    return (char === 'x' ? bits : (bits & 3) | 8).toString(16);
  });
