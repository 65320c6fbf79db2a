/*
 * Answers small requests around the account from memory. Notification settings and credits are
 * kept per shopper and start from the values here. Page events and uploaded files go into `world`,
 * where other parts of the sandbox can reach them.
 */
import * as v from 'valibot';
import { HttpError, memoizeByOwner, nextId, parseJsonBody, type RouteModule, type Shopper } from './world';

const notificationsOf = memoizeByOwner(
  (_: Shopper): Record<string, boolean | string> => ({
    email_order_confirmation: true,
    email_order_ready_email: true,
    email_reorder: false,
    email_order_receipt: true,
    email_price_alert: true,
    email_rate_my_experience: false,
    push_flyer_updated: false,
    push_order_pickup_ready_soon: true,
    push_order_ready: true,
    push_timeslot_expired: true,
    sms: false,
  }),
);

/**
 * Only shoppers seeded with a history have credits; for others the list is empty. The amounts are
 * decimal text, not numbers.
 */
const creditsOf = memoizeByOwner(({ seed }: Shopper) =>
  seed?.hasHistory
    ? [
        { remaining: '5.00', timestamp: '2026-11-03T10:15:00', customer_note: 'Sorry about the bruised peaches' },
        { remaining: '2.50', timestamp: '2026-08-21T16:40:00', customer_note: 'Late delivery' },
      ]
    : [],
);

/** Notification settings, credits and uploads. */
export const settings: RouteModule = (app, world) => {
  app.get('/user/notifications', (context) => context.json(notificationsOf(context.var.shopper)));
  app.put('/user/notifications', async (context) => {
    const changes = await parseJsonBody(context, v.record(v.string(), v.union([v.boolean(), v.string()])));
    // Changes the shopper's stored object in place, so later requests see it. Settings that the
    // body doesn't mention keep their values.
    return context.json(Object.assign(notificationsOf(context.var.shopper), changes));
  });

  app.get('/credits', (context) => {
    const items = creditsOf(context.var.shopper);
    return context.json({ items, item_count: items.length });
  });
  app.get('/charities', (context) => context.json({ items: [], item_count: 0 }));

  app.post('/user_events/:page', async (context) => {
    const body = await parseJsonBody(context, v.looseObject({}));
    // The event is only recorded, under the page named in the path.
    world.outsideRequests.push({ service: 'userEvents', path: context.req.param('page'), body });
    return context.json({});
  });

  /** Files for made-to-order products. */
  app.post('/upload', async (context) => {
    const { file } = await context.req.parseBody();
    // A form field can also arrive as plain text or be missing. Both fail this check, so the lines
    // below can rely on a real file.
    if (!(file instanceof File)) throw new HttpError(400, 40001, 'file is missing.');
    // Compares the end of the declared type: 'image/jpeg' and 'application/pdf' pass,
    // 'image/svg+xml' doesn't.
    if (!/(png|jpeg|gif|pdf)$/.test(file.type)) throw new HttpError(400, 40011, 'This kind of file is not accepted.');
    // The limit itself is already too large: 9,999,999 bytes are accepted, 10,000,000 are not.
    if (file.size >= 10_000_000) throw new HttpError(400, 40012, 'This file is too large.');
    const id = nextId();
    // Stored under the same id that the returned URL ends with, as text.
    world.files.set(String(id), file);
    return context.json({ id, name: file.name, url: `${world.outsideUrl}/files/${id}` });
  });
};
