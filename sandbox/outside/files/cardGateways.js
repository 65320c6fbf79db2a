// The scripts of the card gateways in one: each draws the same three fields and makes a token of what is typed there.
{
  const { origin } = new URL(document.currentScript.src);
  // Label, test and error text of each field. The position also links a row to its input and to
  // its entry in `values()`.
  const FIELDS = [
    ['Card number', /^\d{13,19}$/, 'Your card number is incomplete.'],
    ['MM/YY', /^(0[1-9]|1[0-2])\/?\d{2}$/, "Your card's expiration date is incomplete."],
    ['CVC', /^\d{3,4}$/, "Your card's security code is incomplete."],
  ];

  // Builds the inputs and returns functions that read their current values at each call. The
  // container is optional, because the Stripe variant creates its inputs first and places them in
  // `mount`.
  const draw = (container) => {
    const inputs = FIELDS.map(([label], at) => {
      const input = document.createElement('input');
      input.placeholder = label;
      input.inputMode = 'numeric';
      input.setAttribute('aria-label', label);
      input.style.cssText = `width:${at ? 20 : 60}%;border:0;padding:.5rem;font:inherit`;
      return input;
    });
    const values = () => inputs.map((input) => input.value.replace(/\s/g, ''));
    container?.replaceChildren(...inputs);
    return {
      inputs,
      fault: () => FIELDS.find(([, test], at) => !test.test(values()[at]))?.[2],
      /** What a shop may know of the card. */
      card: () => {
        // Works by position, so "12/30" and "1230" both give month "12" and year "30". For a
        // number of 16 digits, `number` holds only the last 4 and `first` the leading 6.
        const [number, expires] = values();
        return {
          number: number.slice(-4),
          first: number.slice(0, 6),
          month: expires.slice(0, 2),
          year: expires.slice(-2),
        };
      },
    };
  };
  const token = () => `tok_${crypto.randomUUID()}`;

  window.Stripe = () => ({
    elements: () => ({
      create: () => {
        const listeners = {};
        const emit = (name, event) => {
          for (const listener of listeners[name] ?? []) listener(event);
        };
        const { inputs, fault } = draw();
        for (const input of inputs)
          input.addEventListener('change', () => {
            // Leaving an empty field shows no error, but `complete` stays false until all three
            // fields pass.
            const message = input.value && fault();
            emit('change', { complete: !fault(), error: message ? { message } : undefined });
          });
        const remove = () => {
          for (const input of inputs) input.remove();
        };
        const element = {
          fault,
          on: (name, listener) => {
            listeners[name] = [...(listeners[name] ?? []), listener];
            return element;
          },
          mount: (target) => {
            (typeof target === 'string' ? document.querySelector(target) : target).replaceChildren(...inputs);
            // Runs after the current code has finished, so a `ready` listener may be added after
            // mounting.
            setTimeout(() => emit('ready', {}));
          },
          clear: () => {
            for (const input of inputs) input.value = '';
          },
          unmount: remove,
          destroy: remove,
        };
        return element;
      },
    }),
    createToken: async (element) => {
      // A faulty card resolves to an object with `error` instead of rejecting, so the caller has
      // to look at the result.
      const message = element.fault();
      return message ? { error: { message } } : { token: { id: token() } };
    },
  });

  window.braintree = {
    setup: (_, __, { container, onPaymentMethodReceived, onReady }) => {
      const element = document.getElementById(container);
      const { fault } = draw(element);
      // The nonce is delivered through the submit event of the surrounding form. The browser's own
      // submit is always stopped, and with a faulty card nothing else happens.
      element.closest('form')?.addEventListener('submit', (event) => {
        event.preventDefault();
        if (!fault()) onPaymentMethodReceived({ nonce: token() });
      });
      setTimeout(onReady);
    },
  };

  window.firstdata = {
    createPaymentForm: (_, { preFlowHook }, created) => {
      const { fault, card } = draw(document.querySelector('[data-cc-card]'));
      created({
        validate: (done, failed) => (fault() ? failed(new Error(fault())) : done()),
        // The shop's hook gets `done` itself and so decides when the flow goes on.
        authenticate: (done) => preFlowHook(done),
        // Only the last four digits are posted. An HTTP error passes the reply to `failed`, while
        // a network failure passes the exception.
        submit: ({ clientToken }, done, failed) =>
          fetch(`${origin}/cards/${clientToken}`, {
            method: 'POST',
            body: JSON.stringify({ last_four_digits: card().number }),
          })
            .then((reply) => (reply.ok ? done() : failed(reply)))
            .catch(failed),
      });
    },
  };

  // A library that the page already has is kept. The substitute returns an empty list for any
  // selector.
  window.jQuery ??= Object.assign(() => [], { fn: { jquery: '3.4.0' } });
  window.EprotectIframeClient = class {
    constructor({ div, callback }) {
      this.callback = callback;
      this.form = draw(document.getElementById(div));
    }
    autoAdjustHeight() {}
    getPaypageRegistrationId({ id, orderId }) {
      const { number, first, month, year } = this.form.card();
      const message = this.form.fault();
      // The response code tells the outcome: '871' comes with the text of the first fault, '870'
      // with 'Success'.
      const answer = { id, orderId, response: message ? '871' : '870', message: message ?? 'Success', type: 'VI' };
      const paid = {
        paypageRegistrationId: token(),
        bin: first,
        firstSix: first,
        lastFour: number,
        expMonth: month,
        expYear: year,
      };
      // The callback runs after this method has returned, and the token and card details are added
      // only for a valid card.
      setTimeout(() => this.callback(message ? answer : { ...answer, ...paid }));
    }
  };
}
