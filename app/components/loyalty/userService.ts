import { makeAutoObservable } from 'mobx';
import type { LoyaltyCard, RewardDiscount } from '../../shared/records/loyalty';
import type { Services } from '../../shell/services';
import type { LoginView, SignInOptions } from '../account/signIn/registrationService';
import { texts } from './texts';

/** The shopper's loyalty cards. */
export class UserService {
  loyaltyCards: LoyaltyCard[] = [];

  constructor() {
    makeAutoObservable(this, {}, { deep: false });
  }

  async getLoyaltyCards(): Promise<LoyaltyCard[]> {
    return this.loyaltyCards;
  }

  /** The shopper's card, or an empty text when there is none. */
  getLoyaltyCard(): LoyaltyCard | '' {
    return this.getPrimaryLoyaltyCard() ?? '';
  }

  getPrimaryLoyaltyCard(): LoyaltyCard | undefined {
    return this.loyaltyCards.find((card) => card.primary_card);
  }
}

interface VisibleReward {
  id: string;
  label: string;
  altLabel?: string;
  amount: number;
  primaryInfo?: string;
  secondaryInfo?: string;
  visible: boolean;
}

export class LoyaltyService {
  showLoyaltyPlacement() {
    return false;
  }
  getVisibleRewards(_discounts: Record<string, RewardDiscount>): VisibleReward[] {
    return [];
  }
}

export class LoyaltyOnboardingService {
  hasSeenLoyalty = false;
  async initOnboarding(_step: LoginView | 'intro', _options: SignInOptions = {}) {}
}

/** Tells shoppers without a card what the loyalty programme gives. */
export class LoyaltyInfoService {
  constructor(private readonly services: Services) {}

  async open(): Promise<void> {
    const { modals } = this.services;
    const load = () => import('./LoyaltyInfoWindow').then((code) => code.LoyaltyInfoWindow);
    await modals.open(load, {}, { label: texts.loyaltyCard }).result;
  }
}
