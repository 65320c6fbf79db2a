/*
 * Decides whether an iPhone's system is too old for the phone app and, if so, renders a page with
 * a button that opens the web shop in the phone's browser. `osUpdatePage` returns either `false`
 * or the page, so its result can be rendered or tested directly.
 */
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import type { ClientConfig } from '../../shell/config/config';
import { isMobileApp, readUserAgent } from '../../shell/platformChecks';
import { deviceReady } from '../device/shell';
import { getLocalStorage } from '../storage/legacyStorage';
import { openWindow, SYSTEM_BROWSER } from './openWindow';
import './osUpdate.css';
import { texts } from './texts';

type Rule = ClientConfig['forceMobileAppOSUpdateOverlay'];

/** Replaces the storefront if the operating system is too old for the phone app. */
export const osUpdatePage = ({ env, forceMobileAppOSUpdateOverlay }: ClientConfig) =>
  requiresOSUpdate(forceMobileAppOSUpdateOverlay) && (
    <AppOSUpdateRequiredOverlay siteUrl={env.webUrl} logoPath="/icon.svg" />
  );

/**
 * "CPU iPhone OS 12_4 like" yields "12_4", then 12.4, which is below a `beforeVersion` of 13.
 * "13_0" yields 13 and passes, because the comparison is strict.
 */
export function requiresOSUpdate({ iOS }: Rule, userAgent = navigator.userAgent) {
  // Replaces only the phone-app check: a rule and an iOS user agent are still required.
  const isForced = getLocalStorage()?.getItem('DEBUG')?.includes('forceUpdateOverlay=1');
  if (!iOS?.beforeVersion || !(isMobileApp() || isForced)) return false;
  if (readUserAgent({ userAgent } as Navigator).os !== 'ios') return false;
  const [, text] = / OS ([\d_]+)/.exec(userAgent) ?? [];
  const version = Number.parseFloat(text?.replace('_', '.') ?? '');
  if (Number.isNaN(version)) console.error('failed to parse osInfo.version', text);
  // A comparison with NaN is false, so an unreadable version never blocks the storefront.
  return version < Number(iOS.beforeVersion);
}

const hideSplash = () => navigator.splashscreen?.hide();

const AppOSUpdateRequiredOverlay = observer(function AppOSUpdateRequiredOverlay({
  siteUrl,
  logoPath,
}: {
  siteUrl: string;
  logoPath: string;
}) {
  // The splash screen plug-in may be absent until the device is ready, so hiding is tried at once
  // and again then.
  useEffect(() => {
    document.getElementById('first-look')?.remove();
    hideSplash();
    deviceReady().then(hideSplash);
  }, []);
  const { goToWebsite, lines, title } = texts.osUpdate;
  return (
    <div className="os-update" data-test="app-os-update-overlay">
      <img src={logoPath} alt="" width={69} height={69} />
      <main data-test="app-os-update-overlay__main">
        <h1>{title}</h1>
        <p>
          {lines.map((line) => (
            <span key={line}>{line} </span>
          ))}
        </p>
        <button
          type="button"
          data-test="app-os-update-overlay__button"
          onClick={() => void openWindow(siteUrl, SYSTEM_BROWSER)}
        >
          {goToWebsite}
        </button>
      </main>
    </div>
  );
});
