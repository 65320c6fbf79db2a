/*
 * Sends the sign-up and the requests for stored cards through `loadingModule.request`, each under
 * its own type name. The private `request` awaits the call, passes the reply to an optional `keep`
 * and returns it; only the sign-up uses `keep`, to update the local user.
 */
import type { Id } from '../../shared/records/common';
import type { PaymentContext } from '../../shared/records/payment';
import type { Services } from '../../shell/services';
import { type Registration, registrationBody } from './registration';

/** The requests of the session's state that only a sign-up and the pages of the account make. */
export class AccountRequests {
  constructor(private readonly services: Services) {}

  register(registration: Registration) {
    return this.request(
      'REGISTER',
      () => this.state.api.auth.register(registrationBody(registration)),
      (user) => this.state.updateUserLocal(user),
    );
  }

  getUserPayments() {
    return this.request('GET_USER_PAYMENTS', () => this.services.storedCards.fetch());
  }

  createUserPayment(body: { ext_id: string; service_type?: PaymentContext }) {
    return this.request('CREATE_USER_PAYMENT', () => this.services.storedCards.add(body));
  }

  deleteUserPayment(id: Id) {
    return this.request('DELETE_USER_PAYMENT', () => this.services.storedCards.remove({ id }));
  }

  private get state() {
    return this.services.authModule;
  }

  private request<Reply>(type: string, call: () => Promise<Reply>, keep?: (reply: Reply) => void) {
    return this.services.loadingModule.request(type, async () => {
      const reply = await call();
      // Runs before the promise resolves, so callers of `register` find the user already updated.
      // If `call` rejects, this step is skipped.
      keep?.(reply);
      return reply;
    });
  }
}
