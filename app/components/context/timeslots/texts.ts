/*
 * Supplies the wording of the timeslot page, labels and errors, combined with the texts of the
 * parent folder. Code that reads keys such as `reserveATimeslot` from `texts` relies on that
 * parent, as they are not listed here.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

/**
 * The strings with `${...}` are in plain quotes, so they stay templates until
 * `lang.templateAsString` fills them. Its argument must use the same names: `{ hours: 1 }` gives
 * 'Within 1 hour'.
 */
export const texts = defineTexts(
  {
    availableTimeslotsOnly: 'Available Time Slots Only',
    back: 'Back',
    betweenTimes: 'Between ${startTime} and ${endTime}',
    cantLoadTimeslots: 'Sorry we cannot load time slots, please try again later.',
    changeWeek: 'Change Week',
    expiredTimeslotError: 'The time slot you selected is expired. Please try again.',
    firstAvailable: 'First Available',
    goToCart: 'Go to cart',
    hideDetails: 'Hide Details',
    lastWeek: 'Last Week',
    moreTimes: 'More times',
    nextWeek: 'Next Week',
    noAlcohol: 'No Alcohol',
    noTimeslotsAvailableDelivery:
      'Due to high demand, delivery window availability may be impacted. Please check back later.',
    noTimeslotsAvailablePickup:
      'Demand is higher than normal right now, so service times may not be available. Please check back later.',
    selected: 'Selected',
    showDetails: 'Show Details',
    skipForNow: 'Skip For Now',
    timeslotsHighDemand: 'Demand is high, your order will be taken by the first available shopper.',
    today: 'Today',
    withinHours: "Within ${hours} ${hours > 1 ? 'hours' : 'hour'}",
    aria: {
      daySelection: 'Day selection',
    },
  },
  parentTexts,
);
