import type { Services } from '../../shell/services';

/** The survey of an outside service. No shopper misses it. */
export function startSurvey({ config, get }: Services) {
  if (!config.qualitricsScript.enabled) return;
  import('./qualitricsService').then(
    ({ QualitricsService }) => get(QualitricsService).initQualitrics(),
    () => {},
  );
}
