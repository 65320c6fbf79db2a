// Shared by the scripts of all payment providers: renders card fields in an iframe of the provider.
window.cardFields ??= (() => {
  const { origin } = new URL(document.currentScript.src);
  let asked = 0;
  return (place, { fields = 'number,expiry,cvc', payer = '', onReady, onChange } = {}) => {
    const frame = document.createElement('iframe');
    frame.title = `Secure card fields: ${fields}`;
    frame.src = `${origin}/card-fields?${new URLSearchParams({ fields, payer })}`;
    frame.style.cssText = 'display:block;width:100%;height:24px;border:0';
    const waiting = new Map();
    const listen = ({ data, source }) => {
      if (source !== frame.contentWindow) return;
      if (data.type === 'size') frame.style.height = `${data.height}px`;
      if (data.type === 'change') onChange?.(data);
      if (data.type === 'taken') waiting.get(data.ask)?.(data);
    };
    window.addEventListener('message', listen);
    frame.addEventListener('load', () => onReady?.());
    place.replaceChildren(frame);
    const send = (message) => frame.contentWindow?.postMessage(message, origin);
    return {
      clear: () => send({ type: 'clear' }),
      /** Resolves to a token, or to an error message. */
      take: () =>
        new Promise((resolve) => {
          asked += 1;
          waiting.set(asked, resolve);
          send({ type: 'take', ask: asked });
        }),
      remove() {
        window.removeEventListener('message', listen);
        frame.remove();
      },
    };
  };
})();
