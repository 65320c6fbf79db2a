// Reports the height of this page to the page that embeds it, initially and after each change.
let observer;
addEventListener('message', ({ data, source, origin }) => {
  const [, id] = /^\[iFrameSizer\](.*?):/.exec(data) ?? [];
  if (!id) return;
  const { documentElement: page } = document;
  const reportSize = () =>
    source.postMessage(`[iFrameSizer]${id}:${page.offsetHeight}:${page.offsetWidth}:resizeObserver`, origin);
  observer?.disconnect();
  observer = new ResizeObserver(reportSize);
  observer.observe(page);
});
