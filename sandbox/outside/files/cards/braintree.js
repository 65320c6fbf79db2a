window.braintree = {
  setup: (payer, _, { container, onPaymentMethodReceived, onReady }) => {
    const place = document.getElementById(container);
    const fields = cardFields(place, { payer, onReady });
    place.closest('form')?.addEventListener('submit', async (event) => {
      event.preventDefault();
      // The iframe shows validation errors itself.
      const { token } = await fields.take();
      if (token) onPaymentMethodReceived({ nonce: token });
    });
  },
};
