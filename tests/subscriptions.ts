import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';
import { journey } from './harness/journey';

const press = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).first().click();

journey(
  'a present is bought once, reaches its recipient by mail, and becomes his subscription',
  async ({ page, sandbox, open, address }) => {
    await open('/subscriptions/', { signedIn: 'emma', intent: 'pickup' });
    await press(page, 'Send as a Gift');
    await page.getByRole('radio', { name: /three months \(3 months\) - \$15/i }).check();
    await page.getByLabel("Recipient's email").fill('noah@example.com');
    await page.getByLabel('Personalize your gift message').fill('Enjoy your groceries!');
    await press(page, 'Continue to Payment');
    await page.getByRole('radio', { name: 'Visa ****4242' }).check();
    await press(page, 'Proceed with Checkout');
    await page.getByText('Gift subscriptions were purchased for: noah@example.com').waitFor();

    // The way back leads to no second payment.
    await page.goBack();
    await page.getByRole('button', { name: 'Continue to Payment' }).waitFor();
    assert.equal(address(), '/subscriptions/select');
    const mails = sandbox.sent.filter(({ party }) => party === 'mail');
    assert.equal(mails.length, 1);

    const { pathname, search } = new URL((mails.at(0)?.body as { link: string } | undefined)?.link ?? '');
    await open(pathname + search, { signedIn: 'noah', intent: 'pickup' });
    await page.getByRole('button', { name: 'Submit', exact: true }).click();
    await page.getByText('Welcome to your subscription!').waitFor();
    await page.getByText('Dunmore Delivery, three months').waitFor();
  },
  { profile: 'subscriptions' },
);

journey(
  'who leaves to sign in begins anew, and pays for his own subscription with a new card',
  async ({ page, open, address }) => {
    const sent: string[] = [];
    page.on('request', (request) => {
      if (/enterprise_subscriptions\/\d+/.test(request.url())) sent.push(request.url().split('/').slice(-2).join('/'));
    });
    await open('/subscriptions', { intent: 'pickup' });
    await press(page, 'Send as a Gift');
    await page.getByRole('link', { name: /noah@example.com/ }).click();
    await press(page, /^Subscribe Now/);
    await press(page, 'Continue to Payment');
    await press(page, 'Add New Card');
    const card = page.frameLocator('#iframeVantiv');
    await card.getByLabel('Card number').fill('4242424242424242');
    await card.getByLabel('MM/YY').fill('12/30');
    await card.getByLabel('CVC').fill('123');
    await card.getByRole('button', { name: 'Use this card' }).click();
    await press(page, 'Proceed with Checkout');
    await page.getByText(/^Thank you for subscribing/).waitFor();
    assert.deepEqual(sent, ['1/buy']);
    await press(page, 'Start Shopping');
    await page.waitForURL('**/');
    assert.equal(address(), '/');
  },
  { profile: 'subscriptions' },
);
