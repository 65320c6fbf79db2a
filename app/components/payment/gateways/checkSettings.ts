/*
 * Compares the client configuration with the gateways in the build and prints large console
 * warnings where they don't fit together.
 */
import type { ClientConfig } from '../../../shell/config/config';
import { optionalGateways } from './optionalGateways';

/**
 * A name that `optionalGateways` doesn't know gives `undefined` and so causes no warning.
 */
const lacksBotCheck = (name: string) => optionalGateways[name]?.some(({ supportsRecaptcha }) => !supportsRecaptcha);

/** Tells in the console what can't work. */
export function checkSettings({ googleRecaptcha, optionalComponents }: ClientConfig, built: readonly string[]) {
  // Compared as joined text, so the order counts too: `a,b` differs from `b,a`.
  if (String(optionalComponents ?? []) !== String(built))
    shout('DO NOT USE "optionalComponents" IN THE DASHBOARD - IT WILL NOT WORK!');
  if (googleRecaptcha.paymentsEnabled && built.some(lacksBotCheck))
    shout(
      'GOOGLE RECAPTCHA IS SWITCHED ON FOR PAYMENTS BUT NOT ALL PAYMENT',
      'PROVIDERS LISTED IN "optionalComponents" SUPPORT RECAPTCHA!\uFE0F',
    );
}

function shout(...lines: string[]) {
  console.log('%cSTOP:', '-webkit-text-stroke: 2px red; color: black; font-size: 50px;');
  console.log(`%c${lines.map((line) => `\n      ${line}`).join('')}\n    `, 'color: red; font-size: 14px;');
}
