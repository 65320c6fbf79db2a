/*
 * Shows a read-only text field with version details, but only inside the phone app and only on
 * request.
 */
import { observer } from 'mobx-react-lite';
import { useServices } from '../../../../shell/services';

/** Version numbers of the phone app, for testers. */
export const AppVersion = observer(function AppVersion() {
  const { config, mobileService, router } = useServices();
  const { appVersion, buildNumber, codePushBundleLabel = '', UrbanAirshipChannelId: channel } = mobileService;
  // Modes other than `prod` count as a request; in `prod` the URL parameter is needed.
  const isRequested = config.env.mode !== 'prod' || router.globals.params.show_app_version_via_deep_link;
  if (!mobileService.isMobileApp() || !isRequested) return null;
  // Version 5.1 with build 12 gives "5.1.12"; without a build, `filter` prevents a trailing dot.
  const lines = [
    `mobile: ${[appVersion, buildNumber].filter(Boolean).join('.')}`,
    `web: ${config.version}`,
    `config: ${config.$enterpriseConfigVersion}`,
    `codepush: ${codePushBundleLabel}`,
    ...(channel ? [`airship_id: ${channel}`] : []),
  ];
  return <textarea readOnly rows={5} aria-hidden tabIndex={-1} value={lines.join('\n')} className="home-app-version" />;
});
