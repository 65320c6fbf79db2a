/*
 * Renders a link to the whole shop and one link for each quickshop tag, in the order given by
 * `TagsService`. A tag's link replaces the selected tags with its own, and the general link clears
 * them. Both clear the page number, so the list starts at page 1.
 */
import { observer } from 'mobx-react-lite';
import type { CSSProperties } from 'react';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { FontIcon } from '../../../shared/kit/Icon';
import { StateLink } from '../../../shell/StateLink';
import { useServices } from '../../../shell/services';
import { TagStyle } from './TagStyle';
import './Quickshop.css';
import { texts } from './texts';

/** Links to the products of each quickshop tag. */
export const Quickshop = observer(function Quickshop() {
  // The constructor of `TagsService` has already merged the overrides for `quickshop` into these
  // tags, so `TagStyle` needs no location.
  const { tagsService } = useServices();
  // Returns props to spread on a link. The position counts from 0 and is passed as text.
  const { click } = useAnalyticsProps();
  return (
    <section className="quickshop">
      <h2>
        {texts.exploreMore} <em>{texts.waysToShop}</em>
      </h2>
      <StateLink
        to="main.shop"
        params={{ page: null, tags: null }}
        className="quickshop-more"
        aria-label={`${texts.seeMore} ${texts.waysToShop}`}
      >
        {texts.seeMore}
      </StateLink>
      <ul>
        {tagsService.quickshopTags.map((tag, position) => (
          <li key={tag.id}>
            <StateLink
              to="main.shop.categories"
              params={{ page: null, tags: [tag.id] }}
              style={{ '--tag-color': tag.color } as CSSProperties}
              {...click('quickshop link', 'click', String(position), tag.id)}
            >
              <TagStyle tag={tag} aria-hidden />
              <strong>{tag.longName}</strong>
              <span>
                {texts.shopNow} <FontIcon className="icon-chevron-right" />
              </span>
            </StateLink>
          </li>
        ))}
      </ul>
    </section>
  );
});
