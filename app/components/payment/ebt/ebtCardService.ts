import { makeAutoObservable } from 'mobx';
import { type Id, sameId } from '../../../shared/records/common';
import type { EbtCard } from '../../../shared/records/payment';
import type { Services } from '../../../shell/services';
import * as api from './ebtCardApi';

interface EbtCardState {
  userHasEbtCard: boolean;
  lastFourEbtDigits: string | null;
  /** Id of the card on the server. */
  instrumentId: Id | null;
}

declare module '../../../shell/rootScope' {
  interface Broadcasts {
    /** A card was loaded or removed. */
    ebtCard: [EbtCardState];
  }
}

const NO_CARD: EbtCardState = { userHasEbtCard: false, lastFourEbtDigits: null, instrumentId: null };

/** Required by the card processor, although EBT cards don't expire. */
const EXPIRATION = '1223';

/** The shopper's EBT card. Its number is only sent to the card processor. */
export class EbtCardService implements EbtCardState {
  userHasEbtCard = false;
  lastFourEbtDigits: string | null = null;
  instrumentId: Id | null = null;

  constructor(private readonly services: Services) {
    makeAutoObservable(this, {}, { deep: false });
  }

  start() {
    const { auth, config, rootScope } = this.services;
    let owner: Id | undefined;
    rootScope.on('auth', () => {
      const shopper = auth.isRegisteredUser() ? auth.user?.id : undefined;
      if (shopper ? sameId(owner, shopper) : !owner) return;
      owner = shopper;
      this.setState(NO_CARD);
      if (shopper && config.oneCart.enabled) this.getEbtCard().catch(() => {});
    });
  }

  async getEbtCard() {
    const { auth, rootScope } = this.services;
    const { instrumentId } = this;
    const owner = auth.user?.id;
    const card = await api.fetchCard(this.services);
    // While the request was pending, a card was added or removed, or another shopper has logged in.
    if (this.instrumentId !== instrumentId || !sameId(auth.user?.id, owner)) return card;
    const state = this.setCard(card);
    if (state.userHasEbtCard) rootScope.broadcast('ebtCard', state);
    return card;
  }

  /** If the processor rejects the card, the server is asked nevertheless: its response decides. */
  async addCard(number: string) {
    const { config, userAnalytics } = this.services;
    const { ebt_session_id } = await api.fetchSessionToken(this.services);
    const { ErrorCode, ErrorMessage } = await api.tokenize(this.services, config.outsideHosts.ebtTokenizer, {
      SessionId: ebt_session_id,
      CardNumber: number,
      Expiration: EXPIRATION,
    });
    const isAccepted = ErrorMessage === 'Success';
    if (!isAccepted) userAnalytics.logUserEbtClientTokenizeFailed({ error_code: ErrorCode });
    const card = await api.createCard(this.services, isAccepted ? ebt_session_id : undefined);
    userAnalytics.logUserAddEbtCard();
    this.setCard(card);
  }

  async removeEbtCard() {
    await api.removeCard(this.services, this.instrumentId);
    this.services.rootScope.broadcast('ebtCard', this.setState(NO_CARD));
  }

  private setCard({ card_last_four, instrument_id }: EbtCard) {
    return this.setState({
      userHasEbtCard: Boolean(card_last_four),
      lastFourEbtDigits: card_last_four ?? null,
      instrumentId: instrument_id ?? null,
    });
  }

  private setState(state: EbtCardState) {
    Object.assign(this, state);
    return state;
  }
}
