/*
 * Saves card changes and keeps the outcome as a notice for the page. Each action describes its
 * change as a function, which `save` applies to the newest card list once its turn in the queue
 * comes. Failures end up in the notice, so forms can simply await the actions.
 */
import { useState } from 'react';
import { fetchOptional } from '../../../platform/http/fetchOptional';
import { getFormError } from '../../../shared/forms/errorText';
import type { LoyaltyCard } from '../../../shared/records/loyalty';
import { SerialQueue } from '../../../shared/util/serialQueue';
import { useServices } from '../../../shell/services';
import { texts } from './texts';

/** Adds and changes loyalty cards; `notice` has the result of the last change. */
export function useCardChanges() {
  const services = useServices();
  const { userAnalytics, userService } = services;
  /** Serialized, because each request replaces all cards. */
  const [queue] = useState(() => new SerialQueue());
  const [notice, setNotice] = useState<{ type: 'success' | 'error'; text: string }>();

  async function save(change: (cards: readonly LoyaltyCard[]) => readonly LoyaltyCard[], text: string) {
    setNotice(undefined);
    try {
      await queue.run(async () => {
        const newest = await fetchOptional(() => userService.fetchLoyaltyCards());
        // Falls back to the cards already held if the reload yields nothing.
        await userService.updateLoyaltyCards(change(newest ?? userService.loyaltyCards));
      });
      setNotice({ type: 'success', text });
      return true;
    } catch (failure) {
      setNotice({ type: 'error', text: getFormError(services, failure) });
      return false;
    }
  }

  return {
    notice,
    clearNotice: () => setNotice(undefined),
    async addCard(card_number: string) {
      const add = (cards: readonly LoyaltyCard[]) => {
        // After a lost response or on another device, the card may have been added already.
        if (cards.some((card) => card.card_number === card_number)) return cards;
        // The first card becomes the primary one; later cards are sent without the flag.
        return [...cards, cards.length ? { card_number } : { card_number, primary_card: true }];
      };
      const isAdded = await save(add, texts.loyaltyCardAddedSuccess);
      if (isAdded) userAnalytics.logUserLinkLoyaltyCard();
    },
    async changeNumber(changed: LoyaltyCard, card_number: string) {
      // Finds the card by its old number and copies its other fields, so its balance and primary
      // flag survive.
      const change = (cards: readonly LoyaltyCard[]) =>
        cards.map((card) => (card.card_number === changed.card_number ? { ...card, card_number } : card));
      await save(change, texts.loyaltyCardUpdateSuccess);
    },
  };
}

export type CardChanges = ReturnType<typeof useCardChanges>;
