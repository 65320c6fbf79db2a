/*
 * Answers the requests that `HostMessages` receives, one entry of `handlers` for each type. Some
 * entries report the session's current user, store or shopping mode; others change it through
 * `auth`. Both changes of store and shopping mode first ask `isEditingOrder`, which has to wait
 * for the cart. Answers go back through the `host` passed in, and failures are left to its
 * `handleRequest`.
 */
import { sameId } from '../../shared/records/common';
import type { User } from '../../shared/records/user';
import type { Services } from '../../shell/services';
import { EventType } from '../comm/eventType';
import { fetchOptional } from '../http/fetchOptional';
import type { HostMessages, HostRequest } from './hostMessages';

/** Handles requests of host pages about the session. Lazy-loaded. */
export class HostRequestHandler {
  constructor(
    private readonly services: Services,
    private readonly host: HostMessages,
  ) {}

  readonly handlers: Record<HostRequest, (payload: Record<string, unknown>) => unknown> = {
    [EventType.LOGOUT]: () => this.services.auth.logout(),
    [EventType.AUTHENTICATEDUSER]: () => this.services.auth.sendLoggedInMessage(),
    // The user is read when the request arrives, not when the handler is created, so the answer
    // reflects the session at that moment.
    [EventType.GETAVAILABLESTORECONTEXTS]: () => this.sendAvailableStoreContexts(this.services.auth.user),
    [EventType.GETSHOPPINGCONTEXT]: () => this.sendCurrentShoppingContext(this.services.auth.user),
    [EventType.GETUSERPROFILE]: () => this.sendUserProfile(),
    [EventType.UPDATESTORE]: (payload) => this.updateStore(payload),
    [EventType.SETCATERINGCONTEXT]: () => this.selectPickup(),
  };

  async sendUserProfile() {
    const { auth } = this.services;
    // Guests get an answer with `error` instead of silence, and no profile is requested for them.
    if (auth.user?.status === 'trial') {
      const error = 'This is a trial user, therefore no profile information is available';
      return this.host.send(EventType.USERPROFILE, { error });
    }
    const profile = await auth.getProfile();
    this.host.sendUserProfile(profile, profile.mobile_phone_number);
  }

  sendAvailableStoreContexts(user: User | undefined) {
    const store = user?.store;
    // A mode counts as available only if the store both has it and shows it. Without a user or
    // store both flags are false.
    this.host.send(EventType.AVAILABLESTORECONTEXTS, {
      has_delivery: Boolean(store?.has_delivery && store.show_delivery),
      has_pickup: Boolean(store?.has_pickup && store.show_pickup),
    });
  }

  private sendCurrentShoppingContext(user: User | undefined) {
    // Without a user no answer is sent; with a user who has no context, `shopping_context` is
    // undefined.
    if (user) this.host.send(EventType.SHOPPINGCONTEXT, { shopping_context: user.context?.intent });
  }

  sendUserUpdatedStore(user: User | undefined) {
    const store = user?.store && this.services.storesService.simplifyStoreDetails(user.store);
    this.host.send(EventType.USERUPDATEDSTORE, { store });
  }

  /** In order edit mode store and shopping mode must not change. Fetches the cart, which may not be loaded yet. */
  private async isEditingOrder() {
    const { cartService, rootScope } = this.services;
    await fetchOptional(() => cartService.fetch(true));
    // Read after the fetch, since the flag may be set only once the cart has arrived.
    return rootScope.modifyingOrder;
  }

  /** The event selects pickup, in spite of its name. */
  private async selectPickup() {
    const { auth, router } = this.services;
    if (await this.isEditingOrder()) return;
    // Awaited before navigating, so that the home page is entered with pickup already selected.
    // `reload` enters it again even if it is the current page.
    await auth.setIntent('pickup');
    await router.stateService.go('main.home', {}, { reload: true });
  }

  /** The shopper may decline if the change affects the cart. The host page gets the current store in either case. */
  private async updateStore({ store_id, ext_id }: { store_id?: unknown; ext_id?: unknown }) {
    const { auth, compareCartService, storesService } = this.services;
    const stores = await storesService.fetch();
    // `store_id` takes precedence: `ext_id` is compared only if `store_id` is missing or empty.
    const store = stores.find((one) =>
      store_id ? sameId(one.id, store_id as number) : sameId(one.ext_id, ext_id as string),
    );
    // An id that matches no store ends the request without a message.
    if (!store) return;
    const change = { store_id: store.id };
    // The order of the checks matters: while an order is edited the shopper is not even asked. If
    // the update fails, the message below is not sent.
    if (!(await this.isEditingOrder()) && (await compareCartService.compareCart('store', change)))
      await auth.update(change);
    auth.sendLoggedInMessage();
  }
}
