// Retargeting: forwards all events of its queue.
{
  const { origin } = new URL(document.currentScript.src);
  const send = (event) =>
    fetch(`${origin}/retargeting/event`, { method: 'POST', body: JSON.stringify(event), keepalive: true }).catch(
      () => {},
    );
  window.criteo_q ??= [];
  const queue = window.criteo_q;
  // Bound to the array before `push` is replaced, so that the new method can still store events
  // without calling itself.
  const push = queue.push.bind(queue);
  queue.push = (...events) => {
    events.forEach(send);
    return push(...events);
  };
  queue.forEach(send);
}
