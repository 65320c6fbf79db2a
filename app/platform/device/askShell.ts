/*
 * Asks the phone app's shell for its version, build, name, push channel and bundle label, and
 * writes each answer to `mobileService` when it arrives. Nothing is awaited, so readers must
 * expect fields that aren't set yet.
 */
import type { Services } from '../../shell/services';
import { getCodePushLabel, getPushChannelId } from './plugins';
import { shell } from './shell';

const ABOUT_APP = { appVersion: 'getVersionNumber', buildNumber: 'getVersionCode', appName: 'getAppName' } as const;
type AppQuestion = (typeof ABOUT_APP)[keyof typeof ABOUT_APP];

/** Learns from the phone app's shell what is known there alone. */
export function askShell({ config, mobileService }: Services) {
  const learn =
    (name: keyof typeof ABOUT_APP | 'UrbanAirshipChannelId' | 'codePushBundleLabel') => (answer: string) => {
      mobileService[name] = answer;
    };
  // Without the plugin the chain ends before `then`; a question that fails leaves its field as it
  // was.
  for (const [name, ask] of Object.entries(ABOUT_APP) as [keyof typeof ABOUT_APP, AppQuestion][])
    shell.cordova?.getAppVersion?.[ask]?.().then(learn(name), () => {});
  if (config.urbanAirshipEnabled) getPushChannelId(learn('UrbanAirshipChannelId'));
  getCodePushLabel(learn('codePushBundleLabel'));
}
