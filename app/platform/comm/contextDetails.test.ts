/*
 * Plays a host page that asks the storefront for the shopping context over the message bus, and
 * checks the reply for each intent. The host page has its own `KovraComm`, so question and answer
 * both cross the channel that the instances share.
 */
import { expect, onTestFinished, test } from 'vitest';
import type { TimeslotEntry } from '../../shared/records/store';
import { startServices } from '../../testing';
import { EventType } from './eventType';
import { KovraComm } from './kovraComm';

const entry = {
  fulfillment_date: '2024-03-05T00:00:00',
  timeslot: { from_time: '09:00:00', to_time: '11:00:00' },
} as TimeslotEntry;

// Without an intent the context falls back to `instore`, which describes the store even though a
// timeslot is set.
test.each([
  ['pickup', entry, { details: { date: '2024-03-05', detail_string: 'Mar 5, 9:00AM-11:00AM' } }],
  ['delivery', entry, { details: { from_time: '09:00:00', detail_string: '9:00AM-11:00AM' } }],
  ['delivery', null, { error: { detail: 'Reservation not found' } }],
  [null, entry, { context: 'instore', details: { detail_string: expect.stringMatching(/^at \w/) } }],
] as const)('host pages get the context details for intent %s', async (intent, timeslot, expected) => {
  const { services } = startServices('/', { shopper: { intent } });
  // The reservation is fetched with the first page.
  await expect.poll(() => services.router.globals.current.name).toBeTruthy();
  const host = new KovraComm();
  onTestFinished(() => host.destroy());
  const received = new Promise((resolve) => {
    host.listen(EventType.ADDITIONALCONTEXTDETAILS, ({ data }) => resolve(data.payload));
  });
  // The reply is built from the reservation at the time of the request, so it has to be set first.
  services.reservationService.setDefaultReservation(timeslot);
  host.send({ eventType: EventType.GETADDITIONALCONTEXTDETAILS });
  expect(await received).toMatchObject(expected);
});
