import type { Services } from '../../shell/services';

/** Starts the third-party survey, if it is enabled. Ignores errors. */
export function startSurvey({ config, get }: Services) {
  if (!config.qualitricsScript.enabled) return;
  import('./qualitricsService').then(
    ({ QualitricsService }) => get(QualitricsService).start(),
    () => {},
  );
}
