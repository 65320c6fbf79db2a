// Event collection. Calls made before the script was loaded are queued in `window.analytics`.
{
  const { origin } = new URL(document.currentScript.src);
  const method =
    (name) =>
    (...values) =>
      void fetch(`${origin}/eventCollection/${name}`, {
        method: 'POST',
        body: JSON.stringify(values),
        keepalive: true,
      }).catch(() => {});
  const queuedCalls = Array.isArray(window.analytics) ? window.analytics : [];
  window.analytics = Object.fromEntries(['identify', 'page', 'track', 'reset'].map((name) => [name, method(name)]));
  for (const [name, ...values] of queuedCalls) window.analytics[name]?.(...values);
}
