/*
 * Tables of URLs for the two link checks and for the removal of credentials. The checks run
 * against the page's own address too, since its scheme is allowed as well.
 */
import { expect, test } from 'vitest';
import { isSafeLinkUrl, isSafeUrl, redactUrl } from './urls';

test.each([
  ['https://farms.example/a?b#c', true, true],
  ['//farms.example', true, true],
  ['/shop/flyer', true, true],
  ['#/shop/flyer', true, true],
  ['faq', true, true],
  ['tel:+19195550100', false, true],
  ['MAILTO:help@shop.example', false, true],
  ['javascript:alert(1)', false, false],
  ['javascript://farms.example/%0aalert(1)', false, false],
  [' Java\tScript:alert("https://farms.example")', false, false],
  ['data:text/html,<script>alert(1)</script>', false, false],
  ['file:///etc/hosts', false, false],
  ['https://', false, false],
  ['', false, false],
  [undefined, false, false],
])('for %j `isSafeUrl` is %s and `isSafeLinkUrl` is %s', (url, opens, links) => {
  expect([isSafeUrl(url), isSafeLinkUrl(url)]).toEqual([opens, links]);
});

// Names are compared decoded, so `session%2Dtoken` is removed, while kept parameters stay encoded,
// as `x=%20` shows. The "?" goes with the last parameter. A query behind "#" is covered too.
test.each([
  ['https://shop.example/?session-token=a&page=2#top', 'https://shop.example/?page=2#top'],
  ['https://shop.example/?session%2Dtoken=a', 'https://shop.example/'],
  ['file:///app/index.html#/change-password?resetToken=a&x=%20', 'file:///app/index.html#/change-password?x=%20'],
  ['/social-redirect/google?code=a&state=b&id_token=c', '/social-redirect/google?state=b'],
  ['/checkout/paypal?paymentId=PAY-1&token=EC-1&PayerID=P1', '/checkout/paypal'],
  ['/search?q=pwrt', '/search?q=pwrt'],
])('`redactUrl` turns %s into %s', (url, expected) => expect(redactUrl(url)).toBe(expected));
