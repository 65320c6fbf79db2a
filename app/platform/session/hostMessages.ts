import type { User } from '../../shared/records/user';
import type { Services } from '../../shell/services';
import { EventType } from '../comm/eventType';
import type { HostAnswers } from './hostAnswers';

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
    const { auth, kovraCommService, router } = this.services;
    const answers: Record<string, (payload: Record<string, unknown>) => unknown> = {
      [EventType.LOGOUT]: () => auth.logout(),
      [EventType.AUTHENTICATEDUSER]: () => auth.sendLoggedInMessage(),
      [EventType.GETAVAILABLESTORECONTEXTS]: () => auth.sendAvailableStoreContexts(),
      [EventType.GETSHOPPINGCONTEXT]: () => auth.sendCurrentShoppingContext(),
      [EventType.GETUSERPROFILE]: () => auth.sendUserProfile(),
      [EventType.UPDATESTORE]: (wanted) => this.answer((answers) => answers.updateStore(wanted)),
      [EventType.SETCATERINGCONTEXT]: async () => {
        await auth.setIntent('pickup');
        await router.stateService.go('main.home', {}, { reload: true });
      },
    };
    for (const [eventType, answer] of Object.entries(answers))
      kovraCommService.listen(eventType, async ({ data }) => {
        try {
          await answer(data.payload ?? {});
        } catch (failure) {
          console.error(`Error answering ${eventType}:`, failure);
        }
      });
  }

  /** Nobody but the host page waits for it. */
  async answer(send: (answers: HostAnswers) => unknown) {
    try {
      const { HostAnswers } = await import('./hostAnswers');
      await send(new HostAnswers(this.services, this));
    } catch (failure) {
      console.error('Error answering the host page:', failure);
    }
  }

  send(eventType: string, payload: object) {
    this.services.kovraCommService.send({ eventType, payload });
  }
}
