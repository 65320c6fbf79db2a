/*
 * Asks the native shell for its versions, push id and update label, and stores each in
 * `mobileService` as it arrives. Nothing is awaited, and a getter that is missing or fails leaves
 * its field undefined.
 */
import type { Services } from '../../shell/services';
import { getCodePushLabel, getPushChannelId } from './plugins';
import { shell } from './shell';

const VERSION_GETTERS = {
  appVersion: 'getVersionNumber',
  buildNumber: 'getVersionCode',
  appName: 'getAppName',
} as const;
type VersionGetter = (typeof VERSION_GETTERS)[keyof typeof VERSION_GETTERS];

/** Copies version numbers and push ids from the native shell to `mobileService`. */
export function readShellInfo({ config, mobileService }: Services) {
  const set =
    (name: keyof typeof VERSION_GETTERS | 'UrbanAirshipChannelId' | 'codePushBundleLabel') => (value: string) => {
      mobileService[name] = value;
    };
  for (const [name, getter] of Object.entries(VERSION_GETTERS) as [keyof typeof VERSION_GETTERS, VersionGetter][])
    shell.cordova?.getAppVersion?.[getter]?.().then(set(name), () => {});
  // May call back twice if both push plug-ins answer; the later id then stays.
  if (config.urbanAirshipEnabled) getPushChannelId(set('UrbanAirshipChannelId'));
  getCodePushLabel(set('codePushBundleLabel'));
}
