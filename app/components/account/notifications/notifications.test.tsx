/*
 * Exercises the notification settings both through the rendered page and directly through the
 * NotificationChoices model. The page test clicks switches and reads messages, whereas the model
 * tests load, change and save without rendering. The sandbox answers the requests, and its
 * failures, held requests and fixed responses drive the edge cases. A spy on `fetch` reveals what
 * a save sends.
 */
import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import type { ConfigLayer } from '../../../shell/config/config';
import { openShop, startServices } from '../../../testing';
import { NotificationChoices } from './notificationChoices';

const shopper = { signedIn: true, storeId: 312 };
const PAGE = '/account/notifications';
/**
 * Set this up before the save that it has to observe. The returned function looks at the calls
 * when it is invoked, skips everything but PUT requests and parses the body of the latest one.
 */
function spyOnSaves() {
  const sent = vi.spyOn(globalThis, 'fetch');
  const bodies = () => sent.mock.calls.flatMap(([, init]) => (init?.method === 'PUT' ? [String(init.body)] : []));
  return () => JSON.parse(bodies().at(-1) ?? '');
}
const toggle = (name: string | RegExp) => screen.findByRole<HTMLInputElement>('switch', { name });

test('the page saves single settings and whole groups, and shows the result', async () => {
  const { sandbox } = openShop(PAGE, { shopper });
  const saved = spyOnSaves();
  const all = await toggle('Subscribe to All Email Notifications');
  expect(all.checked).toBe(false);
  await userEvent.click(await toggle(/reorder emails/));
  // The group switch follows its settings: it is still off after the first click and turns on with
  // the second.
  expect(all.checked).toBe(false);
  await userEvent.click(await toggle(/rate my shopping/));
  expect(all.checked).toBe(true);
  await userEvent.click(all);
  expect((await toggle(/reorder emails/)).checked).toBe(false);

  const save = screen.getByRole('button', { name: 'Save Changes' });
  // Only the first save fails, as the second click succeeds. The changes must outlive the failure
  // to be sent then.
  sandbox.fail('PUT /user/notifications', 500);
  await userEvent.click(save);
  await screen.findByText('Unable to update notifications');
  await userEvent.click(save);
  await screen.findByText('Saved changes successfully');
  const { email_reorder, push_order_ready, ...others } = saved();
  expect([email_reorder, push_order_ready, Object.keys(others).length]).toEqual([false, true, 9]);
  await userEvent.click(all);
  expect(screen.queryByText('Saved changes successfully')).toBeNull();

  // Holds the save so that the next click changes a setting while it is pending. Its success
  // message would then be wrong, as the page has a newer, unsaved change.
  const release = sandbox.holdRequest('PUT /user/notifications');
  await userEvent.click(save);
  await userEvent.click(all);
  release();
  // The end of the busy state marks the end of the save. Looking for the message earlier would
  // prove nothing.
  await waitFor(() => expect(save.ariaBusy).toBeNull());
  expect(screen.queryByText('Saved changes successfully')).toBeNull();
});

test('saving one setting keeps others that another device has changed', async () => {
  const { services } = startServices('/404', { shopper });
  await services.auth.ready();
  const { http } = services;
  const choices = new NotificationChoices(services);
  await choices.load();
  const [group] = choices.groups;
  const [one, other] = group?.notifications ?? [];
  if (!group || !one || !other) throw new Error('There are no switches');
  const [isOn, isOtherOn] = [!choices.isOn(one), !choices.isOn(other)];
  choices.set(group, one, isOn);
  // Goes past the model, which still holds the old value of `other`. Sending all loaded values
  // back would undo this write.
  await http.request('PUT', ['user', 'notifications'], { body: { [other.key]: isOtherOn } });
  await choices.save();
  expect(await http.request('GET', ['user', 'notifications'])).toMatchObject({
    [one.key]: isOn,
    [other.key]: isOtherOn,
  });
  // The model has also taken over the value of the other device, so the page would show it.
  expect(choices.isOn(other)).toBe(isOtherOn);
});

test('`save` rejects without loaded settings, except in a registration', async () => {
  const { services } = startServices('/404', { shopper });
  await services.auth.ready();
  await expect(new NotificationChoices(services).save()).rejects.toThrow();
  await new NotificationChoices(services, true).save();
});

/**
 * One group with an entry for each case: one without flags, one for the registration, one hidden
 * on the account page, and `fax`, for which the response below has no value.
 */
const labels: ConfigLayer = {
  notificationLabels: [
    {
      name: 'All',
      layout: 'toggles',
      hideToggleAllButton: false,
      notifications: [
        { key: 'responsys_news', label: 'News' },
        { key: 'sms', label: 'Texts', showAtRegistration: true },
        { key: 'push_order_ready', label: 'Ready', showAtNotifications: false },
        { key: 'fax', label: 'Fax' },
      ],
    },
  ],
};

test.each([
  ['on the account page', false, ['News', 'Texts']],
  ['in the registration', true, ['Texts']],
])('%s only matching entries are visible, and external unsubscriptions are kept', async (_, isNew, shown) => {
  const { sandbox, services } = startServices('/404', { shopper, profile: { config: labels } });
  await services.auth.ready();
  sandbox.respondWith('GET /user/notifications', () =>
    Response.json({ responsys_news: 'NONE', sms: true, push_order_ready: true }),
  );
  const choices = new NotificationChoices(services, isNew);
  await choices.load();
  const [group] = choices.groups;
  if (!group) throw new Error('There is no group');
  expect(choices.getVisibleEntries(group).map(({ label }) => label)).toEqual(shown);
  // Four entries are configured but three remain, because `fax` isn't among the loaded settings.
  // The value 'NONE' disables the first one.
  expect(group.notifications.map((entry) => choices.isDisabled(entry))).toEqual([true, false, false]);
  // Hidden entries are switched too: `push_order_ready` becomes false in both runs, although
  // neither shows it. The disabled `responsys_news` keeps 'NONE'.
  choices.setAll(group, false);
  const saved = spyOnSaves();
  await choices.save();
  expect(saved()).toEqual({ responsys_news: 'NONE', sms: false, push_order_ready: false });
});
