import { type Id, sameId } from '../../shared/records/common';
import type { PaymentContext } from '../../shared/records/payment';
import type { Services } from '../../shell/services';
import { paymentRequests } from './paymentsApi';
import { type Registration, registrationBody } from './registration';

/** The requests of the session's state that only a sign-up and the pages of the account make. */
export class AccountRequests {
  private readonly payments: ReturnType<typeof paymentRequests>;

  constructor(private readonly services: Services) {
    this.payments = paymentRequests(services);
  }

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
      () => this.payments.getAll(),
      ({ auth_capture }) => {
        this.state.payments = auth_capture?.payment_instruments ?? [];
      },
    );
  }

  createUserPayment(body: { ext_id: string; service_type?: PaymentContext }) {
    return this.request(
      'CREATE_USER_PAYMENT',
      () => this.payments.create(body),
      (created) => {
        this.state.payments = [...this.state.payments, created];
      },
    );
  }

  deleteUserPayment(id: Id) {
    return this.request(
      'DELETE_USER_PAYMENT',
      () => this.payments.remove(id),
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
