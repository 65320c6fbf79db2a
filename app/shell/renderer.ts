/** Has its own chunk, which is evaluated first: the download starts before the rest of the shop is evaluated. */
export const renderer = fetchRenderer();

/** Retries until the chunk is loaded: without it not even an error can be shown. */
async function fetchRenderer() {
  for (let pause = 1000; ; pause *= 2)
    try {
      return await import('react-dom/client');
    } catch (failure) {
      console.error(failure);
      await new Promise((resolve) => setTimeout(resolve, pause));
    }
}
