// Tag for sponsored products: reports page views and the sponsored products shown.
{
  const { origin, searchParams } = new URL(document.currentScript.src);
  const send = (body) =>
    fetch(`${origin}/promotions/seen`, { method: 'POST', body: JSON.stringify(body), keepalive: true }).catch(() => {});
  send({ events: window[searchParams.get('gv')] ?? [] });
  addEventListener('pagehide', () => send({ promotions: window.elevaatePromotions ?? [] }));
}
