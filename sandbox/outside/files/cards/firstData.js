// Puts each card field into an iframe of its own and gives the shop an object with the steps of a
// payment. `validate` has to succeed before `submit`, which sends the token it stored.
window.firstdata = {
  createPaymentForm: ({ fields }, { preFlowHook }, onCreated) => {
    const names = { card: 'number', cvv: 'cvc', exp: 'expiry', name: 'name' };
    const frames = Object.entries(fields).map(([name, { selector }]) =>
      cardFields(document.querySelector(selector), { fields: names[name] }),
    );
    let tokenized;
    onCreated({
      async validate(onSuccess, onError) {
        // Asking one frame is enough, since it collects the values of its sibling frames.
        tokenized = await frames[0].tokenize();
        if (tokenized.error) onError(new Error(tokenized.error));
        else onSuccess();
      },
      authenticate: (onSuccess) => preFlowHook(onSuccess),
      submit: ({ clientToken }, onSuccess, onError) =>
        fetch(
          `${new URL(document.querySelector('iframe[title^="Secure card fields"]').src).origin}/cards/${clientToken}`,
          {
            method: 'POST',
            body: JSON.stringify({ token: tokenized.token }),
          },
        ).then((reply) => (reply.ok ? onSuccess() : onError(reply)), onError),
    });
  },
};
