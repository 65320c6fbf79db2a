/*
 * Checks the visibility rule as a table, passing a minimal services object to the function without
 * rendering anything.
 */
import { expect, test } from 'vitest';
import type { Services } from '../../../shell/services';
import { isLoyaltyLinkVisible } from './isLoyaltyLinkVisible';

// The columns are the name, settings that differ from the defaults, facts about the shopper, and
// the expected result.
test.each([
  ['hidden if loyalty is off', { hasLoyalty: false }, { cards: 1 }, false],
  ['hidden if its links are off', { disableLoyaltyLinks: true }, { cards: 1 }, false],
  ['shown without a card', {}, {}, true],
  ['hidden without a required card', { disableLoyaltyWhenAccountless: true }, {}, false],
  ['shown with a required card', { disableLoyaltyWhenAccountless: true }, { cards: 1 }, true],
  ['hidden without a required employee id', { disableLoyaltyWhenEmployeeIdless: true }, { cards: 1 }, false],
  ['shown with a required employee id', { disableLoyaltyWhenEmployeeIdless: true }, { employee_id: '7' }, true],
  [
    'shown with a card that replaces the employee id',
    { disableLoyaltyWhenEmployeeIdless: true, customerLoyaltyOverride: true },
    { cards: 1 },
    true,
  ],
])(
  'the loyalty link in menus is %s',
  (_, config, { cards = 0, employee_id }: { cards?: number; employee_id?: string }, isVisible) => {
    // Loyalty is on unless a row overrides it, as the first one does. The cards are empty objects
    // because only their number matters.
    const services = {
      config: { hasLoyalty: true, ...config },
      auth: { user: { ext_data: { employee_id } } },
      userService: { loyaltyCards: Array(cards).fill({}) },
    };
    // The cast is needed because the object has just the three services that the function reads.
    expect(isLoyaltyLinkVisible(services as unknown as Services)).toBe(isVisible);
  },
);
