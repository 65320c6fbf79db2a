import type { User } from '../../shared/records/user';
import { actions } from '../../shell/later';
import type { Services } from '../../shell/services';
import { EventType } from '../comm/eventType';
import type { HostAnswers } from './hostAnswers';

const QUESTIONS = [
  EventType.LOGOUT,
  EventType.AUTHENTICATEDUSER,
  EventType.GETAVAILABLESTORECONTEXTS,
  EventType.GETSHOPPINGCONTEXT,
  EventType.GETUSERPROFILE,
  EventType.UPDATESTORE,
  EventType.SETCATERINGCONTEXT,
] as const;

export type Question = (typeof QUESTIONS)[number];

/** What the session tells the pages that host the storefront. */
export class HostMessages {
  constructor(private readonly services: Services) {}

  async sendLoggedIn(user: User | undefined) {
    if (!user) return;
    const { storesService, userService } = this.services;
    const loyaltyCards = await userService.getLoyaltyCards();
    const isGuest = user.status === 'trial';
    this.send(EventType.LOGGEDIN, {
      authenticated: !isGuest,
      userId: user.id,
      firstName: isGuest ? 'Trial User' : (user.first_name ?? ''),
      primaryLoyaltyCard: userService.getPrimaryLoyaltyCard() ?? null,
      loyaltyCards,
      store: user.store && storesService.simplifyStoreDetails(user.store),
    });
  }

  sendUserProfile(user: Partial<User>, phone: string | undefined) {
    const { first_name, last_name, delivery_address: address, email } = user;
    this.send(EventType.USERPROFILE, { first_name, last_name, address, phone, email });
  }

  /** Host pages may ask, and may change the store or end the session. */
  listen() {
    for (const eventType of QUESTIONS)
      this.services.kovraCommService.listen(eventType, ({ data }) =>
        this.answer((answers) => answers.questions[eventType](data.payload ?? {})),
      );
  }

  /** Only the host page waits for it: a failure goes to the console. */
  async answer(send: (answers: HostAnswers) => unknown) {
    try {
      const { HostAnswers } = await actions(this.services);
      await send(new HostAnswers(this.services, this));
    } catch (failure) {
      console.error('Error answering the host page:', failure);
    }
  }

  send(eventType: string, payload: object) {
    this.services.kovraCommService.send({ eventType, payload });
  }
}
