/*
 * Checks how texts are looked up, filled with values and overridden, and keeps order among the
 * texts of all features. Most tests share the `lang` created below; the one on overrides creates
 * services of its own, because the configuration is read at that time. The last two guard rules
 * that types can't: a text has one owner, and names used in the configuration lead to a text.
 */
import { expect, test } from 'vitest';
import { texts as cartTexts } from '../../components/cart/side/texts';
import { texts as timeslotTexts } from '../../components/context/timeslots/texts';
import { createServices } from '../start';
import { texts } from '../texts';

const { lang } = createServices();

// Unknown names become empty, as in "$3 of .", and so does the inherited name `constructor`. A
// dollar sign before a placeholder stays, hence "$12.50". Values are not escaped here, unlike in
// `template`.
test.each([
  ['Go to Checkout (${subtotal})', { subtotal: '$4.50' }, 'Go to Checkout ($4.50)'],
  ['as: {{customerName}}', { customerName: '<b>Ann</b>' }, 'as: <b>Ann</b>'],
  ['$${amount} of ${missing}.', { amount: 3 }, '$3 of .'],
  ['${constructor}{{alert(1)}}', {}, ''],
  [timeslotTexts.withinHours, { hours: 2 }, 'Within 2 hours'],
  ['$${(loyaltyPoints).toFixed(2)}', { loyaltyPoints: 12.5 }, '$12.50'],
  [null, {}, ''],
])('`templateAsString("%s", %o)` returns "%s"', (text, values, result) => {
  expect(lang.templateAsString(text, values)).toBe(result);
});

test('`template` escapes values unless they are marked with `safe`', () => {
  const values = { name: '<img onerror="x">', link: lang.safe('<a href="/terms">Terms</a>') };
  expect(lang.template('<b>${name}</b> ${link}', values)).toBe(
    '<b>&lt;img onerror=&quot;x&quot;&gt;</b> <a href="/terms">Terms</a>',
  );
});

test('`getValue` returns the text at a path; `pluralize` selects the text for a count', () => {
  const paths = ['waysToShop', 'ebt.EBT', 'nowhere', 'constructor'];
  expect(paths.map((path) => lang.getValue(path))).toEqual(['Ways to Shop', 'EBT', undefined, undefined]);
  expect([lang.pluralize('day', 1), lang.pluralize('day', 2)]).toEqual(['Day', 'Days']);
});

test('texts of the configuration override those of every feature', () => {
  // Has to be set before `createServices`. `own` exists in no feature and is reachable through
  // `lang` alone, while `ebt` replaces one nested text and must leave `ebt.add` as it is.
  window.__KOVRA_FRONTEND_CONFIG__ = {
    lang: { print: 'On paper', close: 'Shut', ebt: { EBT: 'SNAP' }, own: 'Only here' },
    langAria: { closeCart: 'Shut the cart' },
  };
  const { config, lang } = createServices();
  expect([config.lang.own, lang.getValue('own'), cartTexts.print, cartTexts.close, cartTexts.empty]).toEqual([
    'Only here',
    'Only here',
    'On paper',
    'Shut',
    'Empty',
  ]);
  expect([cartTexts.aria.closeCart, texts.ebt.EBT, texts.ebt.add]).toEqual(['Shut the cart', 'SNAP', 'Add']);
  // Overrides are module state, so without new services lacking them, later tests would still read
  // "Shut" for `close`.
  window.__KOVRA_FRONTEND_CONFIG__ = undefined;
  createServices();
});

const files = import.meta.glob<{ texts: object }>('../../**/texts.ts', { eager: true });

/**
 * Flattens nested texts to paths such as "ebt.EBT". For texts made by `defineTexts` it sees own
 * keys only, as that proxy traps nothing but `get`; inherited texts therefore don't count as
 * duplicates.
 */
const pathsOf = (texts: object, prefix = ''): string[] =>
  Object.entries(texts).flatMap(([key, text]) =>
    typeof text === 'string' ? [prefix + key] : pathsOf(text ?? {}, `${prefix}${key}.`),
  );

test('no text is defined twice', () => {
  const owners = new Map<string, string>();
  for (const [file, { texts: own }] of Object.entries(files))
    for (const path of pathsOf(own)) {
      expect(owners.get(path), `${path} in ${file}`).toBeUndefined();
      owners.set(path, file);
    }
});

test('texts referenced by the configuration are part of the first load', () => {
  const { config } = createServices();
  const names = [
    ...config.profileMenuLinks.map(({ label }) => label),
    ...config.mobileHomeLinksv2.items.map(({ label }) => label),
    ...Object.values(config.cartReview.navigation).flatMap((entries) => entries.map(({ langKey }) => langKey)),
    ...config.additionalFees.map(({ labelReference }) => labelReference),
  ];
  // Compares the names rather than a count, so that a failure shows which ones have no text.
  expect(names.filter((name) => !lang.getValue(name))).toEqual([]);
});
