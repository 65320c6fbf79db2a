/*
 * Lists the quick shop tags as links to the category page, filtered by the chosen tag. Callers
 * supply just the heading, so the same list serves both phone layouts.
 */
import { observer } from 'mobx-react-lite';
import type { CSSProperties } from 'react';
import { StateLink } from '../../../../shell/StateLink';
import { useServices } from '../../../../shell/services';
import { TagStyle } from '../../../filters/tags/TagStyle';
import { texts } from '../texts';

/** Links to products by tag, for example "On Sale" or "Organic". */
export const TagLinks = observer(function TagLinks({ heading }: { heading: string }) {
  const { tagsService } = useServices();
  // `page` is explicitly null so that no page number goes along with the new filter. The color is
  // passed as a CSS variable for the stylesheet to use, and `CSSProperties` doesn't know such
  // names, hence the cast.
  return (
    <section className="home-tags">
      <h2>{heading}</h2>
      <ul>
        {tagsService.quickshopTags.map((tag) => (
          <li key={tag.id}>
            <StateLink
              to="main.shop.categories"
              params={{ page: null, tags: [tag.id] }}
              aria-label={`${texts.tag} - ${tag.name}`}
              style={{ '--tag-color': tag.color } as CSSProperties}
            >
              <TagStyle tag={tag} aria-hidden />
              <span>{tag.name}</span>
            </StateLink>
          </li>
        ))}
      </ul>
    </section>
  );
});
