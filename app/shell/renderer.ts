/** Has its own chunk, which is evaluated first: the download starts before the rest of the shop is evaluated. */
export const renderer = fetchRenderer();

/** Retries until the chunk is loaded, from the third failure with the notice of `index.html`. */
async function fetchRenderer() {
  for (let pause = 1000; ; pause *= 2)
    try {
      return await import('react-dom/client');
    } catch (failure) {
      console.error(failure);
      if (pause >= 4000) document.getElementById('start-failed')?.removeAttribute('hidden');
      await new Promise((resolve) => setTimeout(resolve, pause));
    }
}
