/*
 * Defines the messages for failed attempts, with the parent folder's texts as the base.
 */
import { defineTexts } from '../../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

/**
 * Used for both checks, so the shopper isn't told whether the CVV or the address failed.
 */
const rejected =
  "We're Sorry! We are unable to process your credit card at this time. Please try again or pay using a different card.";

export const texts = defineTexts(
  {
    avsError: rejected,
    cvvError: rejected,
    timedout: 'Connection timed out.',
  },
  parentTexts,
);
