import { wording } from '../../shell/wording';

/** Texts of screens that are still to come; each goes to the room that shows it. */
export const texts = wording({
  aria: {
    subscriptions: 'Subscriptions',
  },
});
