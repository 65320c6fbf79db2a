import type { RewardDiscount } from '../../shared/records/loyalty';
import type { Services } from '../../shell/services';
import { texts } from './rewardTexts';

/** Rewards balance in the totals of cart and checkout. */
interface VisibleReward {
  id: string;
  label: string;
  altLabel: string;
  /** Negative or 0. */
  amount: number;
  /** Markup. */
  primaryInfo: string;
  secondaryInfo: string;
  visible: boolean;
}

/** Savings and rewards of the loyalty program in the cart. */
export class LoyaltyService {
  constructor(private readonly services: Services) {}

  /** True if the shopper could save with a loyalty card. */
  showLoyaltyPlacement() {
    const { auth, config, userService } = this.services;
    return config.enableLoyaltyPricing && (!userService.loyaltyCards.length || auth.user?.status === 'trial');
  }

  /**
   * Returns the rewards that the retailer shows, with their texts. A balance missing in `balances` gets an error text.
   */
  getVisibleRewards(balances?: Record<string, RewardDiscount> | null): VisibleReward[] {
    const { config, lang, router } = this.services;
    const rewards = config.rewards.visible.map((id) => {
      const { label = id, altLabel = id, error = '', primaryInfo = '', secondaryInfo = '' } = texts.rewards[id] ?? {};
      const balance = balances?.[id];
      const reward = { id, label, altLabel };
      if (!balances || !Object.hasOwn(balances, id))
        return { ...reward, amount: 0, primaryInfo: error, secondaryInfo: '', visible: true };
      const isPlain = typeof balance === 'string';
      const amount = isPlain ? balance : balance?.amount;
      const state = config.rewards.details[id]?.state;
      return {
        ...reward,
        amount: 0 - Math.abs(Number.parseFloat(amount ?? '')),
        primaryInfo,
        secondaryInfo: lang.template(secondaryInfo, { link: state ? router.stateService.href(state) : '' }),
        visible: isPlain || balance?.visible === true,
      };
    });
    return rewards.filter(({ visible }) => visible);
  }
}
