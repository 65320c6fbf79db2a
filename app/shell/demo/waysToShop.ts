import type { ClientConfig } from '../config/config';

type Tag = ClientConfig['tags'][number];
type TagLocation = keyof NonNullable<Tag['overrides']>;

/** The tags that a place of the shop shows, each as it looks there. */
export function tagsFor(tags: readonly Tag[], location: TagLocation, isMobile: boolean) {
  const shown = tags
    .filter(({ locations }) => locations?.[location])
    .map(({ locations: _, overrides, ...tag }) => {
      const { mobile, ...override } = overrides?.[location] ?? {};
      return { ...tag, ...override, ...(isMobile && mobile) };
    });
  for (const tag of [...shown]) {
    if (!tag.index) continue;
    shown.splice(shown.indexOf(tag), 1);
    shown.splice(tag.index, 0, tag);
  }
  return shown;
}
