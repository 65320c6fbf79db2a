// Shared by the scripts of all payment providers: renders card fields in an iframe of the provider.
window.cardFields ??= (() => {
  // Read while the script loads, because `currentScript` is null in later calls. It is both the
  // source of the iframe and the only origin that messages are sent to.
  const { origin } = new URL(document.currentScript.src);
  // Shared by all card fields of the page, so no two requests have the same id.
  let lastRequestId = 0;
  return (container, { fields = 'number,expiry,cvc', payer = '', onReady, onChange } = {}) => {
    const frame = document.createElement('iframe');
    frame.title = `Secure card fields: ${fields}`;
    frame.src = `${origin}/card-fields?${new URLSearchParams({ fields, payer })}`;
    frame.style.cssText = 'display:block;width:100%;height:24px;border:0';
    const pendingRequests = new Map();
    const handleMessage = ({ data, source }) => {
      // Every instance listens on the same window, so messages of other frames must be dropped
      // here.
      if (source !== frame.contentWindow) return;
      if (data.type === 'size') frame.style.height = `${data.height}px`;
      if (data.type === 'change') onChange?.(data);
      if (data.type === 'result') pendingRequests.get(data.requestId)?.(data);
    };
    window.addEventListener('message', handleMessage);
    frame.addEventListener('load', () => onReady?.());
    container.replaceChildren(frame);
    // A frame that was removed has no `contentWindow`; the message is then dropped.
    const send = (message) => frame.contentWindow?.postMessage(message, origin);
    return {
      clear: () => send({ type: 'clear' }),
      /** Resolves to a token, or to an error message. */
      tokenize: () =>
        new Promise((resolve) => {
          // The promise settles when a result with this id comes back.
          lastRequestId += 1;
          pendingRequests.set(lastRequestId, resolve);
          send({ type: 'tokenize', requestId: lastRequestId });
        }),
      remove() {
        window.removeEventListener('message', handleMessage);
        frame.remove();
      },
    };
  };
})();
