import { useState } from 'react';
import type { LoyaltyCard } from '../../../shared/records/loyalty';
import { useServices } from '../../../shell/services';
import { refusalText } from '../../account/signIn/refusalText';
import { texts } from './texts';

/** What the shopper changes of his cards, and what has come of it. */
export function useCardChanges() {
  const services = useServices();
  const { userAnalytics, userService } = services;
  const { loyaltyCards } = userService;
  const [notice, setNotice] = useState<{ type: 'success' | 'error'; text: string }>();

  async function save(cards: readonly LoyaltyCard[], text: string) {
    setNotice(undefined);
    try {
      await userService.updateLoyaltyCards(cards);
      setNotice({ type: 'success', text });
      return true;
    } catch (failure) {
      setNotice({ type: 'error', text: refusalText(services, failure) });
      return false;
    }
  }

  return {
    notice,
    clearNotice: () => setNotice(undefined),
    async addCard(card_number: string) {
      const card = loyaltyCards.length ? { card_number } : { card_number, primary_card: true };
      const isAdded = await save([...loyaltyCards, card], texts.loyaltyCardAddedSuccess);
      if (isAdded) userAnalytics.logUserLinkLoyaltyCard();
    },
    async changeNumber(changed: LoyaltyCard, card_number: string) {
      const cards = loyaltyCards.map((card) => (card === changed ? { ...card, card_number } : card));
      await save(cards, texts.loyaltyCardUpdateSuccess);
    },
  };
}

export type CardChanges = ReturnType<typeof useCardChanges>;
