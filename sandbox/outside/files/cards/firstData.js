window.firstdata = {
  createPaymentForm: ({ fields }, { preFlowHook }, created) => {
    const names = { card: 'number', cvv: 'cvc', exp: 'expiry', name: 'name' };
    const frames = Object.entries(fields).map(([name, { selector }]) =>
      cardFields(document.querySelector(selector), { fields: names[name] }),
    );
    let taken;
    created({
      async validate(done, failed) {
        taken = await frames[0].take();
        if (taken.error) failed(new Error(taken.error));
        else done();
      },
      authenticate: (done) => preFlowHook(done),
      submit: ({ clientToken }, done, failed) =>
        fetch(
          `${new URL(document.querySelector('iframe[title^="Secure card fields"]').src).origin}/cards/${clientToken}`,
          {
            method: 'POST',
            body: JSON.stringify({ token: taken.token }),
          },
        ).then((reply) => (reply.ok ? done() : failed(reply)), failed),
    });
  },
};
