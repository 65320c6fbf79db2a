/*
 * Offers pickup and delivery timeslots for the next days and keeps one reservation per shopper.
 * Timeslots aren't stored: createTimeslots computes them anew on each call, and reserveById finds
 * the chosen one by its date and id in a fresh list. That works because ids and availability
 * follow from the date and the hour alone. The shopper's time zone is remembered when timeslots
 * are listed, so that a later reservation is looked up in the same calendar.
 */
import dayjs from 'dayjs';
import timezone from 'dayjs/plugin/timezone';
import utc from 'dayjs/plugin/utc';
import * as v from 'valibot';
import type { Reservation, Timeslot, TimeslotEntry } from '../../app/shared/records/store';
import { requireLinkedAccount } from '../accounts/accountLinks';
import { HttpError, memoizeByOwner, nextId, parseJsonBody, type RouteModule, type Shopper } from '../world';

// The plugins add dayjs.utc and tz, which the functions below call, so they have to be registered
// first.
dayjs.extend(utc);
dayjs.extend(timezone);

/**
 * Includes today, so the list ends nine days from now.
 */
const DAYS = 10;
const START_HOURS = [8, 9, 10, 11, 12, 13, 14, 15, 16, 17, 18, 19];
const RESERVATION_MINUTES = 60;
/** Minimum hours between the order and the start of its timeslot. */
const LEAD_HOURS = 2;

const formatTime = (hour: number) => `${String(hour).padStart(2, '0')}:00:00`;

/** Timeslot of orders that define none. */
export const getDefaultTimeslot = (type: 'pickup' | 'delivery') => createTimeslots(type).at(-1)?.timeslot;

/** Returns the timeslots of the next days, in order. */
export function createTimeslots(fulfillment_type: 'pickup' | 'delivery', zone?: string): TimeslotEntry[] {
  const now = zone ? dayjs().tz(zone) : dayjs();
  // Only today's hours are limited by the lead time: at 10:00 the first slot is 12:00, and from
  // 18:00 on today has none. A slot is full if the day of the month plus the hour is divisible by
  // 7, such as 9:00 on the 5th, and on Saturdays also at even hours.
  return Array.from({ length: DAYS }, (_, day) => now.add(day, 'day')).flatMap((date, day) =>
    START_HOURS.filter((hour) => day > 0 || hour >= now.hour() + LEAD_HOURS).map((hour) => {
      // Many slots on Saturdays are full.
      const unavailable = (date.date() + hour) % 7 === 0 || (date.day() === 6 && hour % 2 === 0);
      const isFree = fulfillment_type === 'pickup';
      // The id packs date, hour and type into one number: delivery at 9:00 on March 7, 2025 is
      // 250307 * 1000 + 90 + 1 = 250307091. The hour part stays below 1000, so it can't run into
      // the date.
      return {
        fulfillment_date: date.format('YYYY-MM-DD'),
        timeslot: {
          id: Number(date.format('YYMMDD')) * 1000 + hour * 10 + (isFree ? 0 : 1),
          from_time: formatTime(hour),
          to_time: formatTime(hour + 1),
          polytype: null,
          within_hours: null,
          label: null,
          source: 'internal',
          fulfillment_type,
          unavailable,
          unavailability_reasons: unavailable ? ['This window is full.'] : [],
          during_blackout: false,
          allow_alcohol: hour >= 12,
          is_free: isFree,
          delivery_fee: isFree ? '0.00' : hour < 16 ? '3.99' : '5.99',
          shop_fee: '0.00',
          day_of_week: date.format('dddd').toLowerCase(),
        },
      };
    }),
  );
}

/** The reserved timeslot, and the shopper's time zone. */
const reservationStateOf = memoizeByOwner((_: Shopper): { reservation: Reservation | null; zone?: string } => ({
  reservation: null,
}));

export function reservationOf(shopper: Shopper) {
  const { reservation } = reservationStateOf(shopper);
  // The expiration is stored in UTC without an offset, so it must be parsed as UTC; plain dayjs
  // would read it as local time. An expired reservation counts as none, but stays in the state
  // until it is replaced or cancelled.
  return reservation && dayjs.utc(reservation.expiration).isAfter(dayjs()) ? reservation : null;
}

export const cancelReservation = (shopper: Shopper) => {
  reservationStateOf(shopper).reservation = null;
};

export function reserveById(shopper: Shopper, date: string, id: number): Reservation {
  const { zone } = reservationStateOf(shopper);
  // The request doesn't say whether the slot is for pickup or delivery, so both lists are
  // searched. A slot that has passed the lead time since it was listed is no longer found, and
  // ends in the 403 below.
  const entry = [...createTimeslots('pickup', zone), ...createTimeslots('delivery', zone)].find(
    ({ fulfillment_date, timeslot }) => fulfillment_date === date && timeslot.id === id,
  );
  if (!entry) throw new HttpError(403, 40308, 'This time slot is no longer available.');
  if (entry.timeslot.unavailable)
    throw new HttpError(400, 40308, 'This time slot is full.', { payload: { invalid_params: { timeslot: entry } } });
  return reserveTimeslot(shopper, `${date}T00:00:00`, entry.timeslot);
}

/** Reserves a timeslot, without checking whether it is available. */
export function reserveTimeslot(shopper: Shopper, fulfillment_date: string, timeslot: Timeslot): Reservation {
  const reservation = {
    id: nextId(),
    fulfillment_date,
    timeslot,
    expiration: dayjs.utc().add(RESERVATION_MINUTES, 'minute').format('YYYY-MM-DDTHH:mm:ss'),
    full_auth_will_defer: false,
  };
  // A shopper holds one reservation at most: a new one replaces the old one.
  reservationStateOf(shopper).reservation = reservation;
  return reservation;
}

/** Reserves the next available timeslot that allows alcohol. */
export function reserveNextTimeslot(shopper: Shopper) {
  const fulfillmentType = shopper.user.context?.intent === 'delivery' ? 'delivery' : 'pickup';
  const next = createTimeslots(fulfillmentType).find(({ timeslot }) => !timeslot.unavailable && timeslot.allow_alcohol);
  // If no slot qualifies, nothing is reserved and no error is thrown.
  if (next) reserveById(shopper, next.fulfillment_date, next.timeslot.id);
}

/**
 * Clients may send the whole timeslot, but only its id is used; the stored slot comes from the
 * server's own list.
 */
const entryBody = v.looseObject({
  fulfillment_date: v.pipe(v.string(), v.isoDate()),
  timeslot: v.looseObject({ id: v.number() }),
});

export const timeslots: RouteModule = (app, world) => {
  world.onLogin.push((guest, shopper) => {
    if (guest.user.status !== 'trial') return;
    // A valid reservation of the account wins over that of the guest. This has to happen before
    // the guest's reservation is cancelled, or there would be nothing left to take over.
    reservationStateOf(shopper).reservation = reservationOf(shopper) ?? reservationOf(guest);
    cancelReservation(guest);
  });
  app.get('/timeslots/:mode?', (context) => {
    const { fulfillment_type, user_timezone } = context.req.query();
    if (fulfillment_type !== 'pickup' && fulfillment_type !== 'delivery')
      throw new HttpError(400, 40001, 'fulfillment_type: Choose pickup or delivery.');
    if (fulfillment_type === 'delivery') requireLinkedAccount(world, context.var.shopper);
    // Kept for reserveById, which gets no time zone from its request. Without a zone, the server's
    // local time applies.
    reservationStateOf(context.var.shopper).zone = user_timezone;
    const items = createTimeslots(fulfillment_type, user_timezone);
    return context.json({ items, item_count: items.length, warehouse_id: null, warehouse_location_id: null });
  });
  app.get('/cart/reservation', (context) => context.json(reservationOf(context.var.shopper)));
  app.post('/cart/reservation', async (context) => {
    const { fulfillment_date, timeslot } = await parseJsonBody(context, entryBody);
    return context.json(reserveById(context.var.shopper, fulfillment_date, timeslot.id));
  });
  app.delete('/cart/reservation', (context) => {
    cancelReservation(context.var.shopper);
    return context.json({});
  });
};
