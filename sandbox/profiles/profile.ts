import type { ConfigLayer } from '../../app/shell/config/config';

/** Configuration of a shop. `facts` are settings that the server adds at run time. */
export interface Profile {
  /** Settings of the retailer's own configuration file. `config` overrides them. */
  retailerConfig?: ConfigLayer;
  config: ConfigLayer | ((outsideUrl: string) => ConfigLayer);
  facts?: ConfigLayer;
  /** Payment modules of the build, instead of the default ones. */
  optionalComponents?: string[];
  /** Runs the shop in the simulated phone app. */
  isPhoneApp?: boolean;
}
