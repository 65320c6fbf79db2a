import { isMobileApp } from '../platformChecks';
import type { Services } from '../services';
import { applyLayers, type ConfigLayer } from './config';

interface FrontendConfigFact {
  value?: ConfigLayer;
}

/** Merges the server's settings into the live configuration. */
export class ClientConfigService {
  constructor(private readonly services: Services) {}

  /** The server's settings may differ after a login. */
  start() {
    this.services.rootScope.on('auth', (...[event]) => {
      if (event === 'userLoggedIn') this.getConfig().catch(() => {});
    });
  }

  /** Rejects without any change if one of the requests fails. */
  async getConfig(): Promise<void> {
    const { config } = this.services;
    const requests = [this.getFrontendConfigs()];
    if (isMobileApp()) requests.unshift(this.getFrontendConfigsFromCdn());
    const facts = await Promise.all(requests);
    if (config.env.useLocalConfigs !== 'true')
      applyLayers(
        config,
        facts.map((fact) => fact?.value ?? {}),
      );
  }

  private getFrontendConfigs() {
    return this.services.http.request<FrontendConfigFact>('GET', ['facts', 'frontend_configs'], { quiet: true });
  }

  private getFrontendConfigsFromCdn() {
    const { configConstants, http } = this.services;
    return http.request<FrontendConfigFact>('GET', new URL('/frontend-config-overrides', configConstants.env.webUrl), {
      quiet: true,
      responseParser: (reply) => this.parseCdnConfigResponse(reply),
    });
  }

  /** Accepts a script that assigns the record, or plain JSON. Resolves to an empty layer if the file is invalid. */
  private async parseCdnConfigResponse(reply: Response): Promise<FrontendConfigFact> {
    try {
      const text = await reply.text();
      return { value: JSON.parse(text.replace('window.__KOVRA_FRONTEND_CONFIG__ = ', '')) };
    } catch (error) {
      this.services.errorReporting.captureException(error);
      return { value: {} };
    }
  }
}
