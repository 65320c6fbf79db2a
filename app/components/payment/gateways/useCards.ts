import { useEffect, useEffectEvent, useMemo, useRef, useState } from 'react';
import { sameId } from '../../../shared/records/common';
import type { CardPayment, PaymentInstrument } from '../../../shared/records/payment';
import { succeeds } from '../../../shared/util/succeeds';
import { useServices } from '../../../shell/services';
import type { CardQuery } from '../cards/storedCardsApi';
import type { GatewayFormHost, PaymentGatewayService } from '../core/paymentGateway';
import { texts } from './texts';

interface CardsOptions {
  /** Status of the gateway's service. Updated by this hook. */
  status: PaymentGatewayService['status'];
  query?: CardQuery;
  /** Runs before the cards are fetched. */
  prepare?: () => Promise<unknown>;
  /** Called when the cards are loaded, before one is selected. */
  onLoad?: () => void;
  /** Sorts the cards. Has to be the same function on each render. */
  arrange?: (cards: readonly PaymentInstrument[]) => readonly PaymentInstrument[];
  /**
   * Called instead of `doSave` when a card is selected. `isAutomatic`: after loading, without an action of the shopper.
   */
  onSelected?: (card: PaymentInstrument, isAutomatic: boolean) => void;
  /** Asks before a card is deleted. */
  confirm?: (card: PaymentInstrument) => Promise<boolean>;
  /** Opens the form for a new card if there is none. Default: true. */
  showsFormIfEmpty?: boolean;
}

const DEFAULT_QUERY: CardQuery = { payment_type: 'auth_capture' };

/** In milliseconds: how long a new card is shown in the list before it is saved. */
const SELECTION_DELAY = 200;

const keepOrder = (cards: readonly PaymentInstrument[]) => cards;

/** Payment records refer to a card by `id` or `ext_id`. */
const matchesCard = (card: PaymentInstrument, reference: CardPayment & { id?: PaymentInstrument['id'] } = {}) =>
  [reference.id, reference.ext_id].some((id) => id && (sameId(id, card.id) || sameId(id, card.ext_id)));

/** Adds the card of an edited order, which may not be stored any more. */
const withOrderCard = (cards: readonly PaymentInstrument[], orderCard?: PaymentInstrument) =>
  orderCard?.ext_id && !cards.some((card) => matchesCard(card, orderCard))
    ? [...cards, { ...orderCard, status: false }]
    : cards;

/**
 * State of a gateway form: the stored cards and the form for a new one. The selected card is part of the payment
 * record.
 */
export function useCards(host: GatewayFormHost, options: CardsOptions) {
  const { checkoutNewCreditCard, lastEditMode, payment, paymentContext, toggleIsShowingAddCard } = host;
  const { arrange = keepOrder, query = DEFAULT_QUERY, showsFormIfEmpty = true, status } = options;
  const { payment_type: type, service_type } = query;
  const { cartService, errorModalService, lang, storedCards } = useServices();
  const [state, setState] = useState<'loading' | 'loaded' | 'failed'>('loading');
  const [isAdding, setAdding] = useState(false);
  const [pendingSelection, setPendingSelection] = useState<{ isAutomatic: boolean }>();
  const isUnmounted = useRef(false);

  const order = paymentContext === 'checkout' ? cartService.getCartOrder() : undefined;
  const orderCard = order?.payment_type === type ? order.payment_instruments?.[0] : undefined;
  const stored = storedCards.cardsFor(service_type);
  const all = useMemo(() => withOrderCard(stored, orderCard), [stored, orderCard]);
  const cards = useMemo(() => (state === 'loaded' ? arrange(all) : []), [all, arrange, state]);
  const entry = payment?.[type];
  const selected = cards.find((card) => matchesCard(card, entry?.payment_instrument));
  const hasSelection = Boolean(selected);

  const choose = (card?: PaymentInstrument, isAutomatic = false) =>
    host.updatePayment?.({ [type]: card && { payment_instrument: card } }, isAutomatic);

  function showForm(isShowing: boolean) {
    setAdding(isShowing);
    toggleIsShowingAddCard?.(isShowing);
  }

  const showMessage = (message: string) => void errorModalService.showMessage(message);

  function askToDelete({ last_four_digits: cardNumber, name, provider }: PaymentInstrument) {
    const message = lang.template(texts.deleteCardMessage, { cardName: name || provider, cardNumber });
    return succeeds(errorModalService.open(message, texts.confirm, texts.cancel, texts.deleteCard));
  }

  async function load() {
    setState('loading');
    try {
      await options.prepare?.();
      await storedCards.fetch(query);
      if (isUnmounted.current) return;
      options.onLoad?.();
      const { length } = withOrderCard(storedCards.cardsFor(service_type), orderCard);
      status.loaded = true;
      setState('loaded');
      if (length) setPendingSelection({ isAutomatic: true });
      showForm(showsFormIfEmpty && !length);
    } catch (failure) {
      if (isUnmounted.current) return;
      console.error('Could not load card list', failure);
      setState('failed');
      // A closed form retries when it is opened, and shows the error then.
      if (lastEditMode !== false) showMessage(texts.defaultErrorMessage);
    }
  }

  /** Selects the card of the payment record, otherwise the first one. */
  const syncSelection = useEffectEvent(() => {
    const previous = entry?.payment_instrument;
    // Without ids the card of an edited order can't be found in the list. Keep it until the shopper selects another
    // one.
    const isUnknown = previous && !previous.id && !previous.ext_id;
    if (state === 'loaded' && payment && !selected && !isUnknown) {
      const match = cards.find((card) => matchesCard(card, entry) || matchesCard(card, payment.external_auth));
      // After the selected card was deleted, select the first one shown; initially, the server's first one.
      const next = match ?? (previous ? cards[0] : cards.find((card) => matchesCard(card, all[0])));
      if (next || previous) choose(next, true);
    }
    // While a new card is being entered, the order can't be placed with the previous one.
    status.ready = hasSelection && !isAdding;
  });
  useEffect(() => syncSelection(), [state, payment, selected, cards.length, isAdding]);

  const confirmSelection = useEffectEvent((isAutomatic: boolean) => {
    setPendingSelection(undefined);
    if (!selected) return;
    if (options.onSelected) options.onSelected(selected, isAutomatic);
    else host.doSave?.(isAutomatic);
  });
  useEffect(() => {
    if (!pendingSelection || !hasSelection) return;
    const timer = setTimeout(
      () => confirmSelection(pendingSelection.isAutomatic),
      pendingSelection.isAutomatic ? 0 : SELECTION_DELAY,
    );
    return () => clearTimeout(timer);
  }, [pendingSelection, hasSelection]);

  const retryIfFailed = useEffectEvent(() => {
    if (state === 'failed') void load();
  });
  useEffect(() => {
    if (lastEditMode) retryIfFailed();
  }, [lastEditMode]);

  const start = useEffectEvent(() => void load());
  useEffect(() => {
    isUnmounted.current = false;
    start();
    return () => {
      isUnmounted.current = true;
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
    showMessage,
    /** Call after the provider has changed the cards. Resolves to the new ones. */
    async refresh() {
      const before = storedCards.cardsFor(service_type);
      const now = await storedCards.fetch(query);
      return now.filter((card) => !before.some(({ id }) => sameId(id, card.id)));
    },
    /** Closes the form and selects the new card, if there is one. */
    selectNewCard(card?: PaymentInstrument) {
      showForm(false);
      if (card) choose(card);
      setPendingSelection({ isAutomatic: false });
      checkoutNewCreditCard?.(true);
    },
    /** Reports a failed attempt. The form stays open. */
    reportFailure(message: string) {
      if (message) showMessage(message);
      checkoutNewCreditCard?.(false);
    },
    async remove(card: PaymentInstrument) {
      if (!(await (options.confirm ?? askToDelete)(card))) return;
      try {
        await storedCards.remove(card, service_type);
        if (showsFormIfEmpty && !withOrderCard(storedCards.cardsFor(service_type), orderCard).length) showForm(true);
      } catch (failure) {
        console.error('Could not delete card', failure);
        showMessage(texts.defaultErrorMessage);
      }
    },
  };
}

export type Cards = ReturnType<typeof useCards>;
