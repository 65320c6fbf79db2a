import { type Id, sameId } from '../../shared/records/common';
import type { Services } from '../../shell/services';
import { UserPayments } from '../api/accountApi';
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
    return this.request(
      'GET_USER_PAYMENTS',
      () => this.services.get(UserPayments).getUserPayments(),
      ({ auth_capture }) => {
        this.state.payments = auth_capture?.payment_instruments ?? [];
      },
    );
  }

  createUserPayment(body: { ext_id: string; service_type?: string }) {
    return this.request(
      'CREATE_USER_PAYMENT',
      () => this.services.get(UserPayments).createUserPayment(body),
      (created) => {
        this.state.payments = [...this.state.payments, created];
      },
    );
  }

  deleteUserPayment(id: Id) {
    return this.request(
      'DELETE_USER_PAYMENT',
      () => this.services.get(UserPayments).deleteUserPayment(id),
      () => {
        this.state.payments = this.state.payments.filter((payment) => !sameId(payment.id, id));
      },
    );
  }

  private get state() {
    return this.services.authModule;
  }

  private request<Reply>(type: string, call: () => Promise<Reply>, keep: (reply: Reply) => void) {
    return this.services.loadingModule.request(type, async () => {
      const reply = await call();
      keep(reply);
      return reply;
    });
  }
}
