/*
 * Combines quickshop tags with two sections of placement tiles, which load independently. A
 * section appears as soon as its request delivers at least one placement, so the page is usable
 * before either has finished.
 */
import { UIView } from '@uirouter/react';
import { observer } from 'mobx-react-lite';
import { usePageTitle } from '../../../shared/hooks/effects';
import { useFetched } from '../../../shared/hooks/useFetched';
import type { ShopTree } from '../../../shared/records/shopTree';
import { useServices } from '../../../shell/services';
import { Quickshop } from '../../filters/tags/Quickshop';
import { PageHeader } from '../../nav/pageHeader/PageHeader';
import { PlacementTiles } from './PlacementTiles';
import './ShopHome.css';
import { texts } from './texts';

/** Start page of the shop with quickshop tags, collections and banners. */
export const WaysToShopPage = observer(function WaysToShopPage({ tree }: { tree: ShopTree }) {
  // `disableCollections` is checked during rendering and hides only the collections, not the
  // banners.
  const { config, placementsService } = useServices();
  // The empty default lets the length check below cover both a pending request and an empty
  // result. In both cases the section is left out together with its heading.
  const { value: collectionsContent = [] } = useFetched('collections', () => placementsService.getCatalogCollections());
  // Has its own request, so slow collections don't hold back the banners.
  const { value: bannerContent = [] } = useFetched('banners', () => placementsService.getCatalogBanners());
  // The window title uses the name of the page in the tree, while the visible header has a fixed
  // text.
  usePageTitle(tree.current.name);

  return (
    <>
      <PageHeader label={texts.waysToShopHeader} />
      <UIView name="mobileMenu" />
      <div className="shop-sections">
        <Quickshop />
        {!config.disableCollections && collectionsContent.length > 0 && (
          <section>
            <h2>{texts.shopHomepageCollectionsHeader}</h2>
            <PlacementTiles
              placements={collectionsContent}
              location="Catalog Home Collection"
              clickCategory="catalog home collection"
            />
          </section>
        )}
        {bannerContent.length > 0 && (
          <section>
            <h2>{texts.shopHomepageBannersHeader}</h2>
            <PlacementTiles
              placements={bannerContent}
              location="Catalog Home Banner"
              clickCategory="catalog home banner"
            />
          </section>
        )}
      </div>
    </>
  );
});
