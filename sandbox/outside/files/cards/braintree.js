window.braintree = {
  setup: (payer, _, { container, onPaymentMethodReceived, onReady }) => {
    const place = document.getElementById(container);
    const fields = cardFields(place, { payer, onReady });
    place.closest('form')?.addEventListener('submit', async (event) => {
      event.preventDefault();
      // What is wrong shows in the frame.
      const { token } = await fields.take();
      if (token) onPaymentMethodReceived({ nonce: token });
    });
  },
};
