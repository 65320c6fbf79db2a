/*
 * Compares the dashboard's settings with the components that were built in, and prints a
 * conspicuous warning for each conflict without stopping anything.
 */
import type { ClientConfig } from '../../../shell/config/config';
import { optionalGateways } from './optionalGateways';

/**
 * One gateway without support is enough. A name that has no optional gateways gives `undefined`
 * and raises no warning.
 */
const lacksRecaptcha = (name: string) => optionalGateways[name]?.some(({ supportsRecaptcha }) => !supportsRecaptcha);

/** Logs invalid settings to the console. */
export function warnAboutSettings({ googleRecaptcha, optionalComponents }: ClientConfig, built: readonly string[]) {
  // Arrays are compared as comma-separated text, so order matters: `a,b` differs from `b,a`. A
  // missing setting equals an empty list.
  if (String(optionalComponents ?? []) !== String(built))
    logWarning('DO NOT USE "optionalComponents" IN THE DASHBOARD - IT WILL NOT WORK!');
  if (googleRecaptcha.paymentsEnabled && built.some(lacksRecaptcha))
    logWarning(
      'GOOGLE RECAPTCHA IS SWITCHED ON FOR PAYMENTS BUT NOT ALL PAYMENT',
      'PROVIDERS LISTED IN "optionalComponents" SUPPORT RECAPTCHA!\uFE0F',
    );
}

/**
 * `%c` applies the next argument as CSS, hence the separate calls for headline and text.
 */
function logWarning(...lines: string[]) {
  console.log('%cSTOP:', '-webkit-text-stroke: 2px red; color: black; font-size: 50px;');
  console.log(`%c${lines.map((line) => `\n      ${line}`).join('')}\n    `, 'color: red; font-size: 14px;');
}
