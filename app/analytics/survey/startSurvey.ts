import type { Services } from '../../shell/services';

/** Starts the third-party survey, if it is enabled. Ignores errors. */
export function startSurvey(services: Services) {
  if (!services.config.qualitricsScript.enabled) return;
  import('./loadSurvey').then(
    (code) => code.loadSurvey(services),
    () => {},
  );
}
