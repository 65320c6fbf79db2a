import type { ConfigLayer } from '../../app/shell/config/config';

/**
 * Configuration of a shop: `config` is its configuration file, `facts` are settings that the server adds at run time.
 */
export interface Profile {
  config: ConfigLayer | ((outsideUrl: string) => ConfigLayer);
  facts?: ConfigLayer;
  /** Payment modules of the build, instead of the default ones. */
  optionalComponents?: string[];
  /** Runs the shop in the simulated phone app. */
  isPhoneApp?: boolean;
}
