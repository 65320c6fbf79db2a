import { useEffect, useEffectEvent, useMemo, useRef, useState } from 'react';
import { sameId } from '../../../shared/records/common';
import type { CardPayment, PaymentInstrument } from '../../../shared/records/payment';
import { succeeds } from '../../../shared/util/succeeds';
import { useServices } from '../../../shell/services';
import type { CardQuery } from '../cards/storedCardsApi';
import type { GatewayFormHost, PaymentGatewayService } from '../core/paymentGateway';
import { texts } from './texts';

interface CardsOptions {
  /** Of the gateway's service. */
  status: PaymentGatewayService['status'];
  query?: CardQuery;
  /** What the gateway needs before the cards show. */
  prepare?: () => Promise<unknown>;
  /** The cards have come, and none is chosen yet. */
  onLoad?: () => void;
  /** How the cards show; else as the server has them. Not made anew with each drawing. */
  arrange?: (cards: readonly PaymentInstrument[]) => readonly PaymentInstrument[];
  /** The chosen card is taken; `isByItself` when the shopper's cards have just come. */
  onSelected?: (card: PaymentInstrument, isByItself: boolean) => void;
  /** Whether the shopper really wants to lose a card. */
  confirm?: (card: PaymentInstrument) => Promise<boolean>;
  /** Who has no card is asked for one at once. */
  showsFormIfEmpty?: boolean;
}

const DEFAULT_QUERY: CardQuery = { payment_type: 'auth_capture' };

/** Milliseconds in which a new card shows before it is taken. */
const SELECTION_DELAY = 200;

const keepOrder = (cards: readonly PaymentInstrument[]) => cards;

/** Payments name a card by either of its ids. */
const matchesCard = (card: PaymentInstrument, named: CardPayment & { id?: PaymentInstrument['id'] } = {}) =>
  [named.id, named.ext_id].some((id) => id && (sameId(id, card.id) || sameId(id, card.ext_id)));

/** A placed order that is being changed can be paid as before, also with a card that isn't kept. */
const withOrderCard = (cards: readonly PaymentInstrument[], own?: PaymentInstrument) =>
  own?.ext_id && !cards.some((card) => matchesCard(card, own)) ? [...cards, { ...own, status: false }] : cards;

/** The shopper's cards, and what he does with them. Which one is chosen stands in the record of the payment. */
export function useCards(host: GatewayFormHost, options: CardsOptions) {
  const { checkoutNewCreditCard, lastEditMode, payment, paymentContext, toggleIsShowingAddCard } = host;
  const { arrange = keepOrder, query = DEFAULT_QUERY, showsFormIfEmpty = true, status } = options;
  const { payment_type: type, service_type } = query;
  const { cartService, errorModalService, lang, storedCards } = useServices();
  const [state, setState] = useState<'loading' | 'loaded' | 'failed'>('loading');
  const [isAdding, setAdding] = useState(false);
  const [taken, setTaken] = useState<{ isByItself: boolean }>();
  const isGone = useRef(false);

  const order = paymentContext === 'checkout' ? cartService.getCartOrder() : undefined;
  const ownCard = order?.payment_type === type ? order.payment_instruments?.[0] : undefined;
  const kept = storedCards.cardsFor(service_type);
  const all = useMemo(() => withOrderCard(kept, ownCard), [kept, ownCard]);
  const cards = useMemo(() => (state === 'loaded' ? arrange(all) : []), [all, arrange, state]);
  const entry = payment?.[type];
  const selected = cards.find((card) => matchesCard(card, entry?.payment_instrument));
  const hasSelected = Boolean(selected);

  const choose = (card?: PaymentInstrument) => host.updatePayment?.({ [type]: card && { payment_instrument: card } });

  function showForm(isShowing: boolean) {
    setAdding(isShowing);
    toggleIsShowingAddCard?.(isShowing);
  }

  const tell = (message: string) => void errorModalService.showMessage(message);

  function askToDelete({ last_four_digits: cardNumber, name, provider }: PaymentInstrument) {
    const message = lang.template(texts.deleteCardMessage, { cardName: name || provider, cardNumber });
    return succeeds(errorModalService.open(message, texts.confirm, texts.cancel, texts.deleteCard));
  }

  async function load() {
    setState('loading');
    try {
      await options.prepare?.();
      await storedCards.fetch(query);
      if (isGone.current) return;
      options.onLoad?.();
      const { length } = withOrderCard(storedCards.cardsFor(service_type), ownCard);
      status.loaded = true;
      setState('loaded');
      if (length) setTaken({ isByItself: true });
      showForm(showsFormIfEmpty && !length);
    } catch (failure) {
      if (isGone.current) return;
      console.error('Could not load card list', failure);
      setState('failed');
      // Who hasn't opened the form yet reads it there.
      if (lastEditMode !== false) tell(texts.defaultErrorMessage);
    }
  }

  /** A card is chosen wherever there is one: the one that the record names, else the first. */
  const settle = useEffectEvent(() => {
    const named = entry?.payment_instrument;
    // An order's card that can't be told apart from others isn't replaced unless its shopper says so.
    const isUnknown = named && !named.id && !named.ext_id;
    if (state === 'loaded' && payment && !selected && !isUnknown) {
      const known = cards.find((card) => matchesCard(card, entry) || matchesCard(card, payment.external_auth));
      // After one that has gone the first that shows, else the server's first.
      const next = known ?? (named ? cards[0] : cards.find((card) => matchesCard(card, all[0])));
      if (next || named) choose(next);
    }
    // Who is typing a new card doesn't mean to pay with another.
    status.ready = hasSelected && !isAdding;
  });
  useEffect(() => settle(), [state, payment, selected, cards.length, isAdding]);

  const take = useEffectEvent((isByItself: boolean) => {
    setTaken(undefined);
    if (!selected) return;
    if (options.onSelected) options.onSelected(selected, isByItself);
    else host.doSave?.(isByItself);
  });
  useEffect(() => {
    if (!taken || !hasSelected) return;
    const timer = setTimeout(() => take(taken.isByItself), taken.isByItself ? 0 : SELECTION_DELAY);
    return () => clearTimeout(timer);
  }, [taken, hasSelected]);

  const reopen = useEffectEvent(() => {
    if (state === 'failed') void load();
  });
  useEffect(() => {
    if (lastEditMode) reopen();
  }, [lastEditMode]);

  const start = useEffectEvent(() => void load());
  useEffect(() => {
    isGone.current = false;
    start();
    return () => {
      isGone.current = true;
      Object.assign(status, { loaded: false, ready: false });
    };
  }, [status]);

  return {
    cards,
    selected,
    state,
    isAdding,
    isOpen: lastEditMode,
    load: () => void load(),
    choose,
    showForm,
    tell,
    /** The gateway has changed the cards itself. Gives those that are new. */
    async refresh() {
      const before = storedCards.cardsFor(service_type);
      const now = await storedCards.fetch(query);
      return now.filter((card) => !before.some(({ id }) => sameId(id, card.id)));
    },
    /** Ends the form: with the new card, which is taken at once, or with the one that was chosen before. */
    takeNew(card?: PaymentInstrument) {
      showForm(false);
      if (card) choose(card);
      setTaken({ isByItself: false });
      checkoutNewCreditCard?.(true);
    },
    /** An attempt has failed. The form stays. */
    fail(message: string) {
      if (message) tell(message);
      checkoutNewCreditCard?.(false);
    },
    async remove(card: PaymentInstrument) {
      if (!(await (options.confirm ?? askToDelete)(card))) return;
      try {
        await storedCards.remove(card, service_type);
        if (showsFormIfEmpty && !withOrderCard(storedCards.cardsFor(service_type), ownCard).length) showForm(true);
      } catch (failure) {
        console.error('Could not delete card', failure);
        tell(texts.defaultErrorMessage);
      }
    },
  };
}

export type Cards = ReturnType<typeof useCards>;
