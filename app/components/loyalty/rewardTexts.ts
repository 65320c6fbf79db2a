import { defineTexts } from '../../shell/defineTexts';

interface RewardTexts {
  label?: string;
  altLabel?: string;
  /** Replaces the other texts if the server has sent no balance. */
  error?: string;
  primaryInfo?: string;
  secondaryInfo?: string;
}

export const texts = defineTexts({
  /** By the reward IDs in configuration and cart totals. */
  rewards: {
    gatherandgain: {
      label: 'Gather & Gain Rewards',
      altLabel: 'Gather & Gain Rewards',
      error:
        'Sorry, we couldn’t retrieve your balance. Please refresh the page to try again. Questions? Call us at 1-800-555-0100',
      primaryInfo:
        'Gather & Gain Rewards amounts are subject to change depending on your balance when your card is charged. Your redeemed Rewards will be reflected on your receipt. <br/><b><a href="https://www.dunmore.example/rewards" target="_blank" rel="noopener">Load your offers</a></b> or check your Rewards in progress.',
      secondaryInfo: '',
    },
  } as Record<string, RewardTexts | undefined>,
});
