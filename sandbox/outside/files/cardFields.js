// The card gateway's fields: what is typed here becomes a token, and the shop sees only that.
{
  // Same order as `LABELS`: a test is matched to its input by index.
  const TESTS = [
    [/^\d{13,19}$/, 'Your card number is incomplete.'],
    [/^(0[1-9]|1[0-2])\/?\d{2}$/, "Your card's expiration date is incomplete."],
    [/^\d{3,4}$/, "Your card's security code is incomplete."],
  ];
  const LABELS = ['Card number', 'MM/YY', 'CVC'];

  const createCard = () => {
    const listeners = {};
    const emit = (name, event) => {
      for (const listener of listeners[name] ?? []) listener(event);
    };
    const inputs = LABELS.map((label) => {
      const input = document.createElement('input');
      input.placeholder = label;
      input.inputMode = 'numeric';
      input.setAttribute('aria-label', label);
      input.style.cssText = `width:${label === LABELS[0] ? 60 : 20}%;border:0;padding:.5rem;font:inherit`;
      return input;
    });
    // Gives the text of the first field that fails, or undefined when all three pass. Whitespace
    // is dropped first, so "12 / 30" is tested as "12/30" and passes, while "1/30" fails.
    const message = () => TESTS.find(([test], at) => !test.test(inputs[at].value.replace(/\s/g, '')))?.[1];
    const card = {
      message,
      on: (name, listener) => {
        // Builds a new array, so a listener added during `emit` is first called for the next
        // event.
        listeners[name] = [...(listeners[name] ?? []), listener];
        return card;
      },
      mount: (target) => {
        const element = typeof target === 'string' ? document.querySelector(target) : target;
        element.replaceChildren(...inputs);
        // Deferred, so that a listener attached right after `mount` still hears the event.
        setTimeout(() => emit('ready', {}));
      },
      clear: () => {
        for (const input of inputs) input.value = '';
      },
      unmount: () => {
        for (const input of inputs) input.remove();
      },
      destroy: () => card.unmount(),
    };
    for (const input of inputs)
      input.addEventListener('change', () => {
        // An emptied input reports no error, although the card still counts as incomplete.
        // Otherwise the text is that of the first failing field, which need not be the one just
        // changed.
        const text = input.value && message();
        emit('change', { complete: !message(), error: text ? { message: text } : undefined });
      });
    return card;
  };

  window.Stripe = () => ({
    elements: () => ({ create: createCard, getElement: () => null }),
    createToken: async (card) => {
      const text = card.message();
      return text ? { error: { message: text } } : { token: { id: `tok_${crypto.randomUUID()}` } };
    },
  });
}
