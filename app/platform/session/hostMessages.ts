/*
 * Connects the storefront's session with the host page's message channel. Outgoing messages are
 * assembled here and go through `send`. Incoming requests share one path: `listen` subscribes to
 * each type, and `handleRequest` loads the handler class on demand, then runs the matching entry
 * of its `handlers`.
 */
import type { User } from '../../shared/records/user';
import { loadActions } from '../../shell/lazyLoading';
import type { Services } from '../../shell/services';
import { EventType } from '../comm/eventType';
import type { HostRequestHandler } from './hostRequestHandler';

/**
 * `HostRequest` is derived from this list, so a type added here does not compile until
 * `HostRequestHandler` has an entry for it.
 */
const HOST_REQUESTS = [
  EventType.LOGOUT,
  EventType.AUTHENTICATEDUSER,
  EventType.GETAVAILABLESTORECONTEXTS,
  EventType.GETSHOPPINGCONTEXT,
  EventType.GETUSERPROFILE,
  EventType.UPDATESTORE,
  EventType.SETCATERINGCONTEXT,
] as const;

export type HostRequest = (typeof HOST_REQUESTS)[number];

/** Exchanges session messages with the pages that host the storefront. */
export class HostMessages {
  constructor(private readonly services: Services) {}

  async sendLoggedIn(user: User | undefined) {
    if (!user) return;
    const { storesService, userService } = this.services;
    // The message waits for the cards; if loading them fails, nothing is sent and the caller gets
    // the rejection.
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

  listen() {
    for (const eventType of HOST_REQUESTS)
      this.services.kovraCommService.listen(eventType, ({ data }) =>
        this.handleRequest((handler) => handler.handlers[eventType](data.payload ?? {})),
      );
  }

  /** Never rejects: logs failures to the console. */
  async handleRequest(run: (handler: HostRequestHandler) => unknown) {
    try {
      // Inside the `try`, so that a failure to load the lazy code is logged like one of the
      // handler.
      const { HostRequestHandler } = await loadActions(this.services);
      // A new handler for each request is enough, as it keeps no state between them.
      await run(new HostRequestHandler(this.services, this));
    } catch (failure) {
      console.error('Error answering the host page:', failure);
    }
  }

  send(eventType: string, payload: object) {
    this.services.kovraCommService.send({ eventType, payload });
  }
}
