import type { ClientConfig } from './config/config';

interface ShellRuntime {
  isNativePlatform(): boolean;
}

const shell = globalThis as { Capacitor?: ShellRuntime; cordova?: unknown };

/** The phone app has two runtimes: a current one, and a legacy one in older installations. */
export const isNativeShellRuntime = () => Boolean(shell.Capacitor?.isNativePlatform());
export const isLegacyShellRuntime = () => Boolean(shell.cordova) && !isNativeShellRuntime();
export const isMobileApp = () => isNativeShellRuntime() || isLegacyShellRuntime();

export const isNativeAppHost = () => navigator.product === 'ReactNative';

/** Device and system from the user agent. A few patterns replace a library with a device database. */
export function readUserAgent({ userAgent } = navigator) {
  const isTablet = /iPad|Tablet|Kindle|Silk|Android(?!.*Mobi|.*TV)/.test(userAgent);
  return {
    device: isTablet ? 'tablet' : /Mobi|iPhone|iPod/.test(userAgent) ? 'mobile' : 'desktop',
    os: /iPhone|iPad|iPod/.test(userAgent) ? 'ios' : /Android/.test(userAgent) ? 'android' : undefined,
  } as const;
}

/** True if the web shop uses the phone layout. */
export function isMobileWeb({ env, mobileWeb }: Pick<ClientConfig, 'env' | 'mobileWeb'>) {
  const { device } = readUserAgent();
  return (
    (device === 'mobile' && mobileWeb.phone) ||
    (device === 'tablet' && mobileWeb.tablet) ||
    (env.mode === 'dev' && Boolean(window.matchMedia?.('(max-width: 640px)').matches))
  );
}

/** Returns an absolute URL if the current page is on another host than the shop. */
export function createPlatformUrl({ env }: Pick<ClientConfig, 'env'>, path: string) {
  if (isMobileApp() || /^https?:\/\//.test(path) || !URL.canParse(env.webUrl)) return path;
  return new URL(env.webUrl).hostname === window.location.hostname ? path : env.webUrl + path;
}
