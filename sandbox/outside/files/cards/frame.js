// Runs in the iframe with the card fields. Card data is only sent to the provider.
{
  const { shop, payer } = document.body.dataset;
  const inputs = [...document.querySelectorAll('input[name]')];
  /** Only exists for providers that show validation errors in the iframe. */
  const faults = document.querySelector('[role="alert"]');
  const tell = (message) => parent.postMessage(message, shop);
  const GROUPS = { number: [/\D/g, /(\d{4})(?=\d)/g, '$1 '], expiry: [/\D/g, /^(\d\d)(?=\d)/, '$1/'] };

  /** The fields of one card may be spread over several iframes, which read each other's values. */
  window.typed = () => Object.fromEntries(inputs.map(({ name, value }) => [name, value]));
  const siblings = () =>
    Array.from({ length: parent.length }, (_, at) => {
      try {
        return parent[at].typed?.();
      } catch {
        return undefined;
      }
    });

  for (const input of inputs) {
    input.addEventListener('input', () => {
      const [others, group, grouped] = GROUPS[input.name] ?? [];
      if (group) input.value = input.value.replace(others, '').replace(group, grouped);
      tell({ type: 'change' });
    });
    input.addEventListener('change', () => {
      const isWrong = input.value && !new RegExp(`^${input.dataset.test}$`).test(input.value);
      input.toggleAttribute('aria-invalid', Boolean(isWrong));
      tell({ type: 'change', error: isWrong ? input.dataset.fault : undefined });
    });
  }

  async function take() {
    const known = document.querySelector('input[type="radio"]:checked')?.value;
    const reply = await fetch('/card-tokens', {
      method: 'POST',
      body: JSON.stringify({ payer, known, ...Object.assign({}, ...siblings()) }),
    });
    const taken = reply.ok ? await reply.json() : { error: await reply.text() };
    if (faults) faults.textContent = taken.error ?? '';
    return taken;
  }

  window.addEventListener('message', async ({ data, origin, source }) => {
    if (origin !== shop || source !== parent) return;
    if (data.type === 'clear') for (const input of inputs) input.value = '';
    if (data.type === 'take')
      tell({ type: 'taken', ask: data.ask, ...(await take().catch(() => ({ error: 'No connection.' }))) });
  });
  new ResizeObserver(() => tell({ type: 'size', height: document.body.scrollHeight })).observe(document.body);
}
