// Runs in the iframe with the card fields. Card data is only sent to the provider.
{
  const { shop, payer } = document.body.dataset;
  const inputs = [...document.querySelectorAll('input[name]')];
  /** Only exists for providers that show validation errors in the iframe. */
  const errorElement = document.querySelector('[role="alert"]');
  const sendToShop = (message) => parent.postMessage(message, shop);
  // For each field, the characters to drop, then the groups to separate. "41111111" becomes "4111
  // 1111", without a space at the end, and "1230" becomes "12/30".
  const FORMATS = { number: [/\D/g, /(\d{4})(?=\d)/g, '$1 '], expiry: [/\D/g, /^(\d\d)(?=\d)/, '$1/'] };

  /** The fields of one card may be spread over several iframes, which read each other's values. */
  window.getCardValues = () => Object.fromEntries(inputs.map(({ name, value }) => [name, value]));
  const getAllCardValues = () =>
    Array.from({ length: parent.length }, (_, at) => {
      // Reading a frame of another origin throws. Such frames count as undefined, which
      // `Object.assign` skips when the values are merged.
      try {
        return parent[at].getCardValues?.();
      } catch {
        return undefined;
      }
    });

  for (const input of inputs) {
    input.addEventListener('input', () => {
      // Fields without a format, such as the security code, keep their text as typed.
      const [ignored, groupPattern, replacement] = FORMATS[input.name] ?? [];
      if (groupPattern) input.value = input.value.replace(ignored, '').replace(groupPattern, replacement);
      sendToShop({ type: 'change' });
    });
    input.addEventListener('change', () => {
      // The pattern must match the whole value. An empty field is not marked as invalid.
      const isInvalid = input.value && !new RegExp(`^${input.dataset.pattern}$`).test(input.value);
      input.toggleAttribute('aria-invalid', Boolean(isInvalid));
      sendToShop({ type: 'change', error: isInvalid ? input.dataset.error : undefined });
    });
  }

  async function tokenize() {
    const storedCardId = document.querySelector('input[type="radio"]:checked')?.value;
    // The values of all frames are merged into one request, so any of the frames can tokenize the
    // whole card.
    const reply = await fetch('/card-tokens', {
      method: 'POST',
      body: JSON.stringify({ payer, storedCardId, ...Object.assign({}, ...getAllCardValues()) }),
    });
    const result = reply.ok ? await reply.json() : { error: await reply.text() };
    if (errorElement) errorElement.textContent = result.error ?? '';
    return result;
  }

  window.addEventListener('message', async ({ data, origin, source }) => {
    // Only the embedding page may give commands, and only from the expected origin.
    if (origin !== shop || source !== parent) return;
    if (data.type === 'clear') for (const input of inputs) input.value = '';
    if (data.type === 'tokenize')
      sendToShop({
        type: 'result',
        requestId: data.requestId,
        ...(await tokenize().catch(() => ({ error: 'No connection.' }))),
      });
  });
  // The observer also fires once when it starts, which reports the initial height.
  new ResizeObserver(() => sendToShop({ type: 'size', height: document.body.scrollHeight })).observe(document.body);
}
