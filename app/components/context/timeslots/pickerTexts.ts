/** Default texts of the timeslot picker. */
const defaults = {
  availabilityCheckboxLabel: 'Available Timeslots Only',
  moreTimes: 'More Times',
  nextWeek: 'Next Week',
  previousWeek: 'Previous Week',
  changeWeek: 'Change Week',
  noTimeslotAvailable: 'No Timeslot Available',
  noTimeslotsForDayError: 'There are no time slots available on this day.',
  noTimeslotsAvailableMessage:
    'Demand is higher than normal right now, so service times may not be available. Please check back later.',
  goToCart: 'Go to cart',
  rxWarning: 'Recipient must have an ID and be 18+ to accept prescriptions',
  aria: { daySelection: 'Day selection' },
  day: { today: 'Today', fastestPossible: 'Fastest Possible', unavailable: 'Unavailable' },
  timeSlot: {
    selected: 'Selected',
    select: 'Select',
    noAlcohol: 'No Alcohol',
    unavailable: 'Unavailable',
    hideDetail: 'Hide detail',
    showDetail: 'Show detail',
    deliveryFeeLabel: 'Delivery Fees',
    shopFeeLabel: 'Pickup Fee',
    free: 'Free',
    highDemand: 'Demand is high, your order will be taken by the first available shopper.',
    blackoutUnavailableReason: 'There are items in your cart that are unavailable during this time.',
  },
};

export type PickerTexts = typeof defaults;
/**
 * `day` and `timeSlot` may be given in part because `pickerTexts` merges them key by key. `aria`
 * has to be complete, since an override replaces that object as a whole.
 */
export type PickerTextOverrides = Partial<Omit<PickerTexts, 'day' | 'timeSlot'>> & {
  day?: Partial<PickerTexts['day']>;
  timeSlot?: Partial<PickerTexts['timeSlot']>;
};

/**
 * The nested groups are merged after `...overrides`, because that spread alone would drop the
 * defaults of a partly overridden group. `{ day: { today: 'Now' } }` thus keeps 'Fastest Possible'
 * and 'Unavailable'. A missing group adds nothing, but a key that is present with the value
 * `undefined` does replace its default.
 */
export const pickerTexts = (overrides: PickerTextOverrides = {}): PickerTexts => ({
  ...defaults,
  ...overrides,
  day: { ...defaults.day, ...overrides.day },
  timeSlot: { ...defaults.timeSlot, ...overrides.timeSlot },
});
