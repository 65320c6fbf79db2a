/*
 * Renders a page of collection previews from data that it gets through its props. A collection
 * with items becomes a slider with a link to the full list. An empty one becomes a login box for
 * trial users and is left out for others.
 */
import { observer } from 'mobx-react-lite';
import { usePageTitle } from '../../../shared/hooks/effects';
import { AnalyticsLink } from '../../../shared/kit/AnalyticsLink';
import { Button } from '../../../shared/kit/Button';
import { FontIcon } from '../../../shared/kit/Icon';
import type { ShopTree } from '../../../shared/records/shopTree';
import { useServices } from '../../../shell/services';
import { PageHeader } from '../../nav/pageHeader/PageHeader';
import { CellSlider } from '../../product/layout/CellSlider';
import type { CollectionPreview } from '../states/offerStates';
import { getBreadcrumbs } from './breadcrumbs';
import './ShopHome.css';
import { texts } from './texts';

/**
 * `collections` sets the order of the sections. Names serve as React keys, so they must differ
 * within a page.
 */
interface CollectionPreviewsPageProps {
  tree: ShopTree;
  collections: CollectionPreview[];
}

/** Page with the first offers and coupons, and links to the full lists. */
export const CollectionPreviewsPage = observer(function CollectionPreviewsPage(props: CollectionPreviewsPageProps) {
  const { tree, collections } = props;
  // `auth.user` may be missing, in which case empty collections show no login box.
  const { auth, lang, registrationService } = useServices();
  usePageTitle(tree.current.name);
  return (
    <>
      <PageHeader label={tree.current.name} breadcrumbs={getBreadcrumbs(tree)} />
      <div className="shop-sections">
        {collections.map(({ name, items, sref }, position) =>
          items.length ? (
            <section key={name}>
              <h2>{name}</h2>
              <CellSlider items={items} location={`${name} Collection`} />
              <AnalyticsLink
                to={sref}
                clickAnalytics={{ category: 'homepage collection see more button', label: String(position) }}
              >
                {lang.templateAsString(texts.seeMoreCollection, { name })}
              </AnalyticsLink>
            </section>
          ) : (
            auth.user?.status === 'trial' && (
              <section key={name} className="login-box">
                <h2>{name}</h2>
                <span role="img" aria-label={texts.aria.requestLogin}>
                  <FontIcon className="icon-coupon" />
                </span>
                <Button onClick={() => registrationService.open('login').catch(() => {})}>{texts.login}</Button>
              </section>
            )
          ),
        )}
        {!collections.length && <p>{texts.noItemsFound}</p>}
      </div>
    </>
  );
});
