/** The hosted identity service. This build signs shoppers in elsewhere. */
export class GigyaService {
  async syncLogin(): Promise<void> {}
  /** Shows the service's own screen for that action. */
  async gigyaInit(_action: string, _token?: string): Promise<unknown> {
    return undefined;
  }
  async gigyaChangePassword() {}
  /** Where the order goes, in the service's own form. */
  async gigyaCheckoutAddress() {}
  init(action: string, token?: string) {
    return this.gigyaInit(action, token);
  }
}
