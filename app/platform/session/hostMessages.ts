import { sameId } from '../../shared/records/common';
import type { User } from '../../shared/records/user';
import type { Services } from '../../shell/services';
import { EventType } from '../comm/eventType';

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

  async answerUserProfile() {
    const { auth } = this.services;
    if (auth.user?.status === 'trial') {
      const error = 'This is a trial user, therefore no profile information is available';
      return this.send(EventType.USERPROFILE, { error });
    }
    const profile = await auth.getProfile();
    this.sendUserProfile(profile, profile.mobile_phone_number);
  }

  sendAvailableStoreContexts(user: User | undefined) {
    const store = user?.store;
    this.send(EventType.AVAILABLESTORECONTEXTS, {
      has_delivery: Boolean(store?.has_delivery && store.show_delivery),
      has_pickup: Boolean(store?.has_pickup && store.show_pickup),
    });
  }

  sendCurrentShoppingContext(user: User | undefined) {
    if (user) this.send(EventType.SHOPPINGCONTEXT, { shopping_context: user.context?.intent });
  }

  sendUserUpdatedStore(user: User | undefined) {
    const store = user?.store && this.services.storesService.simplifyStoreDetails(user.store);
    this.send(EventType.USERUPDATEDSTORE, { store });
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
      [EventType.UPDATESTORE]: (wanted) => this.updateStore(wanted),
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

  private async updateStore({ store_id, ext_id }: { store_id?: unknown; ext_id?: unknown }) {
    const { auth, storesService } = this.services;
    const stores = await storesService.fetch();
    const store = stores.find((one) =>
      store_id ? sameId(one.id, store_id as number) : sameId(one.ext_id, ext_id as string),
    );
    if (store) auth.sendLoggedInMessage(await auth.update({ store_id: store.id }));
  }

  private send(eventType: string, payload: object) {
    this.services.kovraCommService.send({ eventType, payload });
  }
}
