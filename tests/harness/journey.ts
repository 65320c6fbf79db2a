import type { Page } from 'playwright-core';
import type { Profile, ProfileName } from '../../sandbox/profiles';
import type { serveShop } from '../../sandbox/serve';

type Sandbox = Awaited<ReturnType<typeof serveShop>>['sandbox'];
type Shopper = NonNullable<Parameters<Sandbox['newShopper']>[0]>;

export interface JourneyContext {
  page: Page;
  /** The server of this journey alone: it can be told to fail, to be slow, to be out of reach. */
  sandbox: Sandbox;
  isPhone: boolean;
  /** Opens an address of the shop, as a new guest or as somebody who has been here before. */
  open(address: string, shopper?: Shopper): Promise<void>;
  /** Where the shopper is, without the shop's own host. */
  address(): string;
}

interface Options {
  /** A ready configuration, or one of the journey's own. */
  profile?: ProfileName | Profile;
  /** Both devices unless one is named. */
  only?: 'desktop' | 'phone';
  /** It is walked a second time in this shop. */
  alsoIn?: ProfileName;
  /** What the journey itself makes the page throw. */
  expectedErrors?: RegExp;
}

export interface Journey extends Omit<Options, 'alsoIn'> {
  name: string;
  run: (visit: JourneyContext) => Promise<void>;
}

export const journeys: Journey[] = [];

/**
 * A shopper's way through the shop, in a real browser. Wherever it ends, nothing may have been thrown, and the page may
 * have no accessibility fault.
 */
export function journey(name: string, run: Journey['run'], { alsoIn, ...options }: Options = {}) {
  journeys.push({ name, run, ...options });
  if (alsoIn) journeys.push({ name: `${name} (${alsoIn})`, run, ...options, profile: alsoIn });
}
