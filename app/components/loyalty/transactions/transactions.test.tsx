/*
 * Tests the transaction list as rendered with sandbox services, and `cellValue` on its own.
 * `showHistory` prepares each rendering: it signs in a shopper, sets a reply for the request if
 * one is given, fixes the screen width and mounts the component. It returns the sandbox, for
 * causing failures later, and a spy on `getTransactions`, for checking which page was requested.
 */
import { render, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, onTestFinished, test, vi } from 'vitest';
import { ServicesContext } from '../../../shell/services';
import { startServices } from '../../../testing';
import { cellValue } from './cellValue';
import { LoyaltyTransactions } from './LoyaltyTransactions';

async function showHistory(isWide: boolean, reply?: object, status = 200) {
  const { sandbox, services } = startServices('/404', { shopper: { signedIn: true, storeId: 312 } });
  await services.auth.ready();
  // Must come before `render`, because the first page is requested on mounting. The case without
  // transactions uses `fail` with status 200 to deliver its own reply.
  if (reply) sandbox.fail('GET /loyalty_cards/transactions', status, 1, reply);
  // Gives the same answer to every media query, so `isWide` alone picks the layout. The listeners
  // can be empty because the width doesn't change during a test.
  vi.stubGlobal('matchMedia', () => ({ matches: isWide, addEventListener() {}, removeEventListener() {} }));
  onTestFinished(() => void vi.unstubAllGlobals());
  const sent = vi.spyOn(services.userService, 'getTransactions');
  const page = render(
    <ServicesContext value={services}>
      <LoyaltyTransactions />
    </ServicesContext>,
  );
  onTestFinished(page.unmount);
  return { sandbox, sent };
}

test('wide screens show a table with 20 transactions per page', async () => {
  const { sent } = await showHistory(true);
  // 20 transactions and the header row.
  expect(await screen.findAllByRole('row')).toHaveLength(21);
  await userEvent.click(screen.getByRole('button', { name: 'Go to page 3' }));
  // The header and the last 7 transactions: 20 + 20 + 7 makes 47 in all. The wait is needed
  // because a single loading row stands in the table first.
  await waitFor(() => expect(screen.getAllByRole('row')).toHaveLength(8));
  expect(sent).toHaveBeenLastCalledWith({ limit: 20, offset: 40 });
});

test('after a failed request for one page, the others can still be opened', async () => {
  const { sandbox } = await showHistory(true);
  await screen.findAllByRole('row');
  // Set only after the first page has arrived, so the total count is known and the pager has
  // buttons to click.
  sandbox.fail('GET /loyalty_cards/transactions', 500);
  await userEvent.click(screen.getByRole('button', { name: 'Go to page 3' }));
  await screen.findByText('Unable to get transaction data');
  await userEvent.click(screen.getByRole('button', { name: 'Go to page 2' }));
  await screen.findAllByRole('row');
});

test('narrow screens show 10 transactions per page, which can be expanded', async () => {
  const { sent } = await showHistory(false);
  const [first] = await screen.findAllByRole('button', { name: /Dunmore Ninth Street/ });
  await userEvent.click(first as Element);
  expect(screen.getByText('Location').nextSibling?.textContent).toBe('Dunmore Ninth Street');
  expect(sent).toHaveBeenLastCalledWith({ limit: 10, offset: 0 });
  // With 10 per page, the same 47 transactions fill 5 pages, and the last one starts at 10 * (5 -
  // 1) = 40.
  await userEvent.click(screen.getByRole('button', { name: 'Go to page 5' }));
  expect(sent).toHaveBeenLastCalledWith({ limit: 10, offset: 40 });
});

test.each<[string, number, object, string]>([
  [
    'there are no transactions',
    200,
    { total_count: 0, transactions: [] },
    'There are currently no transactions to show.',
  ],
  ['the request fails', 500, {}, 'Unable to get transaction data'],
])('a message is shown if %s', async (_, status, reply, text) => {
  await showHistory(true, reply, status);
  await screen.findByText(text);
});

test.each([
  ['a date', { name: 'transaction_time', type: 'date' }, 'Jan 05, 2024 - 03:07 PM'],
  ['a text', { name: 'amount' }, '12.50'],
  ['an unknown type', { name: 'amount', type: 'money' }, '12.50'],
  ['an empty value', { name: 'location', type: 'date' }, '-'],
])('`cellValue` formats %s', (_, field, shown) => {
  // The time has no zone, so dayjs reads it as local time and the expected text holds wherever the
  // test runs.
  const transaction = { transaction_time: '2024-01-05T15:07:00', location: '', amount: '12.50' };
  expect(cellValue(transaction, { label: '', ...field }, 'MMM DD, YYYY - hh:mm A')).toBe(shown);
});
