// Adapts the shared card fields to elements with listeners. An element gets its `fields` in
// `mount`, so it must be mounted before `createToken`; clearing or removing it earlier does
// nothing.
window.Stripe = () => ({
  elements: () => ({
    create: () => {
      const listeners = {};
      const emit = (name, event = {}) => {
        for (const listener of listeners[name] ?? []) listener(event);
      };
      const element = {
        on(name, listener) {
          listeners[name] = [...(listeners[name] ?? []), listener];
          return element;
        },
        mount(target) {
          element.fields = cardFields(typeof target === 'string' ? document.querySelector(target) : target, {
            onReady: () => emit('ready'),
            // A change without an error is passed on too, which lets the shop take down an earlier
            // message.
            onChange: ({ error }) => emit('change', { error: error && { message: error } }),
          });
        },
        clear: () => element.fields?.clear(),
        unmount: () => element.fields?.remove(),
        destroy: () => element.fields?.remove(),
      };
      return element;
    },
  }),
  async createToken({ fields }) {
    const { error, token } = await fields.tokenize();
    return error ? { error: { message: error } } : { token: { id: token } };
  },
});
