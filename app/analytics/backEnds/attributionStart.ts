/*
 * Waits until the router has a current state, then starts the plug-in and follows the links it
 * reports. Both of its callbacks share follow, so the type inside the JSON text decides what
 * happens with a link.
 */
import { shell } from '../../platform/device/shell';
import { UniversalLinksService } from '../../platform/links/universalLinksService';
import type { Services } from '../../shell/services';

/** What the plug-in says once it knows which advertisement has led here. */
interface Conversion {
  type?: string;
  data?: { deep_link_value?: string; is_first_launch?: boolean };
}

/** Starts the attribution plug-in of the phone app, and goes where the advertisement leads. */
export function startAttribution(services: Services) {
  const { config, get, router, rootScope } = services;
  const { devKey, appleAppId: appId } = config.appsFlyerSDK;

  function follow(text: string) {
    try {
      const { type, data = {} }: Conversion = JSON.parse(text);
      const { deep_link_value: url, is_first_launch } = data;
      // Install data counts on the first launch alone: with is_first_launch false or absent its
      // link is ignored.
      const isNew = type === 'onInstallConversionDataLoaded' && is_first_launch === true;
      if (url && (isNew || type === 'onAppOpenAttribution')) get(UniversalLinksService).didLaunchAppFromLink({ url });
    } catch (error) {
      console.error(error);
    }
  }

  function begin() {
    const options = { devKey, appId, onInstallConversionDataListener: true, timeToWaitForAdvertiserID: 10 };
    const plugin = shell.plugins?.appsFlyer;
    plugin?.initSdk(options, follow, console.error);
    plugin?.registerOnAppOpenAttribution(follow, console.error);
  }

  // With a state already current, waiting for the event could mean waiting for one that has
  // passed.
  if (router.globals.current.name) begin();
  else rootScope.on('firstStateChangeSuccess', begin);
}
