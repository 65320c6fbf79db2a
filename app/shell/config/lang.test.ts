import { expect, test, vi } from 'vitest';
import type { Services } from '../services';
import { ClientConfigService } from './clientConfigService';
import { createLiveConfig, createStartConfig } from './config';
import { firstAriaTexts, firstTexts } from './firstTexts';
import { Lang } from './lang';
import { lateAriaTexts, lateTexts } from './lateTexts';

async function createLang(texts = {}) {
  const configConstants = createStartConfig({ __KOVRA_FRONTEND_CONFIG__: { lang: texts } });
  const services = { configConstants, config: createLiveConfig(configConstants) } as Services;
  services.lang = new Lang(services);
  await new ClientConfigService(services).fetchLateConfig();
  return services.lang;
}
const lang = await createLang();
const { itemsAlreadyAdded, withinHours } = lang.values;

test.each([
  ['Go to Checkout (${subtotal})', { subtotal: '$4.50' }, 'Go to Checkout ($4.50)'],
  ['as: {{customerName}}', { customerName: '<b>Ann</b>' }, 'as: <b>Ann</b>'],
  ['$${amount} of ${missing}.', { amount: 3 }, '$3 of .'],
  ['${constructor}{{alert(1)}}', {}, ''],
  [itemsAlreadyAdded, { quantity: 1 }, '1 item already added.'],
  [itemsAlreadyAdded, { quantity: 3 }, '3 items already added.'],
  [withinHours, { hours: 2 }, 'Within 2 hours'],
  ['$${(loyaltyPoints).toFixed(2)}', { loyaltyPoints: 12.5 }, '$12.50'],
  [null, {}, ''],
])('the text %s is filled', (text, values, result) => {
  expect(lang.templateAsString(text, values)).toBe(result);
});

test('values are escaped in a text with markup, unless they are marked as safe', () => {
  const values = { name: '<img onerror="x">', link: lang.safe('<a href="/terms">Terms</a>') };
  expect(lang.template('<b>${name}</b> ${link}', values)).toBe(
    '<b>&lt;img onerror=&quot;x&quot;&gt;</b> <a href="/terms">Terms</a>',
  );
});

test('a text is found by its path; a path that leads to none is empty, and the console says so', () => {
  const error = vi.spyOn(console, 'error').mockImplementation(() => {});
  expect(lang.translate('storePhoneNumber', { number: 5 })).toBe('Phone: 5');
  expect(lang.translate('errorModal.showText')).toBe('View Error Log');
  expect(error).not.toHaveBeenCalled();
  expect(['nowhere', 'metaTagDescription', 'errorModal'].map((key) => lang.translate(key))).toEqual(['', '', '']);
  expect(error.mock.calls.flat()).toEqual([
    'Missing Translation Key: nowhere',
    'Missing Translation Key: metaTagDescription',
    'Invalid Translation Key: errorModal',
  ]);
});

test('plurals, texts for screen readers, texts for errors', () => {
  expect([lang.pluralize('day', 1), lang.pluralize('day', 2), lang.pluralize('item', 2)]).toEqual([
    'Day',
    'Days',
    'item',
  ]);
  expect([lang.aria.modalClose, lang.aria.cancel]).toEqual(['Modal close', 'Cancel']);
  expect(lang.getErrorMessage(40102)).toBeUndefined();
});

test('texts of later pages lie under what the configuration says', async () => {
  const configured = await createLang({ tips: 'Thanks' });
  expect(configured.values).toMatchObject({ tips: 'Thanks', tip: 'Tip', ok: 'Ok' });
});

test('the texts of every feature are gathered, and none stands in the way of another', () => {
  const files = import.meta.glob<Record<string, object>>(['../../**/{texts,firstTexts}.ts', '!./firstTexts.ts'], {
    eager: true,
  });
  const said = { ...lateTexts, ...firstTexts };
  const saidToScreenReaders = { ...lateAriaTexts, ...firstAriaTexts };
  for (const [name, own] of Object.values(files).flatMap(Object.entries<object>))
    for (const [key, text] of Object.entries(own))
      if (typeof text === 'string')
        expect(name.endsWith('Aria') ? saidToScreenReaders : said, name).toHaveProperty(key, text);
});
