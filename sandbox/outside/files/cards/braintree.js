// Draws the card fields into the given container and, when the surrounding form is submitted,
// turns them into a token that is handed over as a nonce.
window.braintree = {
  setup: (payer, _, { container, onPaymentMethodReceived, onReady }) => {
    const element = document.getElementById(container);
    const fields = cardFields(element, { payer, onReady });
    element.closest('form')?.addEventListener('submit', async (event) => {
      event.preventDefault();
      // The iframe shows validation errors itself.
      const { token } = await fields.tokenize();
      if (token) onPaymentMethodReceived({ nonce: token });
    });
  },
};
