// Wraps the shared card fields in a client that answers through one callback, for success and
// failure alike, with a response code telling them apart.
window.EprotectIframeClient = class {
  constructor({ div, callback }) {
    this.callback = callback;
    this.fields = cardFields(document.getElementById(div));
  }
  autoAdjustHeight() {}
  async getPaypageRegistrationId({ id, orderId }) {
    const { card, error, firstSix, token } = await this.fields.tokenize();
    const result = { id, orderId, response: error ? '871' : '870', message: error ?? 'Success' };
    if (error) return this.callback(result);
    // The slices expect a date that starts with year and month: "2030-04" gives month "04" and
    // year "30".
    this.callback({
      ...result,
      paypageRegistrationId: token,
      bin: firstSix,
      firstSix,
      lastFour: card.last_four_digits,
      expMonth: card.expiry_date.slice(5, 7),
      expYear: card.expiry_date.slice(2, 4),
      type: { Visa: 'VI', MasterCard: 'MC', AmericanExpress: 'AX', Discover: 'DI' }[card.provider],
    });
  }
};
