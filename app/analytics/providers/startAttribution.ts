/*
 * Waits until the router has a state, then starts the attribution plug-in and passes the links
 * from its messages to the universal links service. Both plug-in callbacks share one parser, which
 * decides by message type.
 */
import { shell } from '../../platform/device/shell';
import { UniversalLinksService } from '../../platform/links/universalLinksService';
import type { Services } from '../../shell/services';

/** Sent by the plug-in once it knows which ad led to the app. */
interface AttributionMessage {
  type?: string;
  data?: { deep_link_value?: string; is_first_launch?: boolean };
}

/** Starts the phone app's attribution plug-in and opens the deep link of the ad. */
export function startAttribution(services: Services) {
  const { config, get, router, rootScope } = services;
  const { devKey, appleAppId: appId } = config.appsFlyerSDK;

  function openDeepLink(text: string) {
    // A malformed message is logged here, so it doesn't throw into the plug-in's callback.
    try {
      const { type, data = {} }: AttributionMessage = JSON.parse(text);
      const { deep_link_value: url, is_first_launch } = data;
      // Conversion data opens a link only with `is_first_launch` strictly true;
      // 'onAppOpenAttribution' needs no such flag.
      const isNew = type === 'onInstallConversionDataLoaded' && is_first_launch === true;
      if (url && (isNew || type === 'onAppOpenAttribution')) get(UniversalLinksService).handleLink({ url });
    } catch (error) {
      console.error(error);
    }
  }

  function startPlugin() {
    const options = { devKey, appId, onInstallConversionDataListener: true, timeToWaitForAdvertiserID: 10 };
    const plugin = shell.plugins?.appsFlyer;
    plugin?.initSdk(options, openDeepLink, console.error);
    plugin?.registerOnAppOpenAttribution(openDeepLink, console.error);
  }

  // A current state name means that the first transition is over, and its event may not come
  // again.
  if (router.globals.current.name) startPlugin();
  else rootScope.on('firstStateChangeSuccess', startPlugin);
}
