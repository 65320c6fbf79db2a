import type { ConfigLayer } from '../../app/shell/config/config';

/** How a shop is set up: what its configuration file holds, and what its server adds to it later. */
export interface Profile {
  config: ConfigLayer | ((outsideUrl: string) => ConfigLayer);
  facts?: ConfigLayer;
  /** The card companies that are built into the shop, in place of its own list. */
  optionalComponents?: string[];
  /** The shop runs in the phone app instead of a browser. */
  isPhoneApp?: boolean;
}
