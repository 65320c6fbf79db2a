/** How a shop is set up: what its configuration file holds, and what its server adds to it later. */
export interface Profile {
  config: Record<string, unknown>;
  facts?: Record<string, unknown>;
}

export const profiles = {
  /** The retailer's own build as it ships. */
  default: { config: {} },
} satisfies Record<string, Profile>;

export type ProfileName = keyof typeof profiles;
