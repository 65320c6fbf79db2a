// The sponsored products' tag: says that a page was opened, and which sponsored products were on it.
{
  const { origin, searchParams } = new URL(document.currentScript.src);
  const send = (body) =>
    fetch(`${origin}/promotions/seen`, { method: 'POST', body: JSON.stringify(body), keepalive: true }).catch(() => {});
  send({ events: window[searchParams.get('gv')] ?? [] });
  addEventListener('pagehide', () => send({ promotions: window.elevaatePromotions ?? [] }));
}
