/*
 * Supplies the default wording of the loyalty page, combined with the texts of the card.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../card/texts';

/**
 * The placeholders stand in ordinary quotes, so they remain plain text until `templateAsString`
 * fills them: with `offersLength` 3, the first menu entry becomes 'All (3)'. Backticks would fail,
 * because no such variables exist here.
 */
export const texts = defineTexts(
  {
    beAssignedDigitalCard: 'Be assigned a digital card',
    continuityOffersMenu: {
      all: 'All (${offersLength})',
      complete: 'Completed (${offersLength})',
      inProgress: 'In Progress (${offersLength})',
      inactive: 'Not Started (${offersLength})',
    },
    enterCardNumber: 'Enter Card Number',
    link: 'Link',
    linkAdditional: 'Link An Additional',
    linked: 'Linked',
    loyaltyCardAddedSuccess: 'Card added successfully!',
    loyaltyCardId: 'Number',
    loyaltyCardPlaceholder: '',
    loyaltyCardType: 'Type',
    loyaltyCardUpdateSuccess: 'Card updated successfully!',
    /** Markup above the card. */
    loyaltySubHeader: '',
    manageRewards: 'Manage ${loyaltyCardName}',
    primary: 'Primary',
    aria: { hideSection: 'Hide section' },
  },
  parentTexts,
);
