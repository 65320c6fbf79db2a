import type { Services } from './services';

/** Fetches a part of a page: a component, or what one works with. */
export type Load<Part> = () => Promise<Part>;

const fetched = new Map<unknown, unknown>();

/** The part, if it is there. */
export const partOf = <Part>(load: Load<Part>) => fetched.get(load) as Part | undefined;

/** Fetches a part, so that it is there when it is to be drawn. After a failure the next call tries again. */
export async function fetchPart<Part>(load: Load<Part>) {
  if (!fetched.has(load)) fetched.set(load, await load());
}

/**
 * Fetches code, or settings, that the first page does without as soon as the shopper does something: then nobody waits
 * for it later. Returns what ends it.
 */
export const fetchOnAction = ({ rootScope }: Services, load: Load<unknown>) =>
  rootScope.on('firstAction', () => {
    fetchPart(load).catch(() => {});
  });
