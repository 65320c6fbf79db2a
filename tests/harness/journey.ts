import type { Page } from 'playwright-core';
import type { Profile, ProfileName } from '../../sandbox/profiles';
import type { serveShop } from '../../sandbox/serve';

type Sandbox = Awaited<ReturnType<typeof serveShop>>['sandbox'];
export type Shopper = NonNullable<Parameters<Sandbox['newShopper']>[0]>;

export interface JourneyContext {
  page: Page;
  /** Server of this journey, with fault injection. */
  sandbox: Sandbox;
  isPhone: boolean;
  /** Opens a page of the shop as a new guest or with the session of an existing shopper. */
  open(path: string, shopper?: Shopper): Promise<void>;
  /** Returns path, query and hash of the current URL. */
  getPath(): string;
}

interface Options {
  /** Name of a profile or a custom one. */
  profile?: ProfileName | Profile;
  /** Default: both. */
  only?: 'desktop' | 'phone';
  /** Runs the journey a second time with this profile. */
  alsoIn?: ProfileName;
  /** Page errors that the journey causes on purpose. */
  expectedErrors?: RegExp;
}

export interface Journey extends Omit<Options, 'alsoIn'> {
  name: string;
  run: (context: JourneyContext) => Promise<void>;
}

export const journeys: Journey[] = [];

/**
 * Defines an end-to-end test in a real browser. It also fails on uncaught page errors and on accessibility violations
 * of the last page.
 */
export function journey(name: string, run: Journey['run'], { alsoIn, ...options }: Options = {}) {
  journeys.push({ name, run, ...options });
  if (alsoIn) journeys.push({ name: `${name} (${alsoIn})`, run, ...options, profile: alsoIn });
}
