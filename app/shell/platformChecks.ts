import type { ClientConfig } from './config/config';

interface ShellRuntime {
  isNativePlatform(): boolean;
}

const shell = globalThis as { Capacitor?: ShellRuntime; cordova?: unknown };

/** The phone app's runtime, and the older one that some installed apps still have. */
export const isNativeShellRuntime = () => Boolean(shell.Capacitor?.isNativePlatform());
export const isLegacyShellRuntime = () => Boolean(shell.cordova) && !isNativeShellRuntime();
export const isMobileApp = () => isNativeShellRuntime() || isLegacyShellRuntime();

export const isNativeAppHost = () => navigator.product === 'ReactNative';

/** What the browser says of its device. Only this much is asked, so that no list of all devices has to be loaded. */
export function readUserAgent({ userAgent } = navigator) {
  const isTablet = /iPad|Tablet|Kindle|Silk|Android(?!.*Mobi|.*TV)/.test(userAgent);
  return {
    device: isTablet ? 'tablet' : /Mobi|iPhone|iPod/.test(userAgent) ? 'mobile' : 'desktop',
    os: /iPhone|iPad|iPod/.test(userAgent) ? 'ios' : /Android/.test(userAgent) ? 'android' : undefined,
  } as const;
}

/** Whether a browser's pages are laid out for a phone. */
export function isMobileWeb({ env, mobileWeb }: Pick<ClientConfig, 'env' | 'mobileWeb'>) {
  const { device } = readUserAgent();
  return (
    (device === 'mobile' && mobileWeb.phone) ||
    (device === 'tablet' && mobileWeb.tablet) ||
    (env.mode === 'dev' && Boolean(window.matchMedia?.('(max-width: 640px)').matches))
  );
}

/** Base64 of the value's JSON text in UTF-8. */
export const encodeBase64Json = (value: unknown) =>
  btoa(String.fromCharCode(...new TextEncoder().encode(JSON.stringify(value))));

/** The value at a path of own properties, or nothing where a step is missing. */
export function dig(record: unknown, path: string, separator = '.'): unknown {
  return path
    .split(separator)
    .reduce<unknown>(
      (value, step) =>
        value != null && Object.hasOwn(value, step) ? (value as Record<string, unknown>)[step] : undefined,
      record,
    );
}

/** A path of the shop as a link that leads there also from a page on another host. */
export function createPlatformUrl({ env }: Pick<ClientConfig, 'env'>, path: string) {
  if (isMobileApp() || /^https?:\/\//.test(path) || !URL.canParse(env.webUrl)) return path;
  return new URL(env.webUrl).hostname === window.location.hostname ? path : env.webUrl + path;
}
