/*
 * Lists the products of one side of an offer, page by page. The page number comes from the
 * router's parameters and is turned into an offset for `offersService.getProducts`. The title is
 * worked out as on the details page, but from the progress stored in the offer itself. Depending
 * on the request, the body shows a failure, waiting dots, or the products with a pager.
 */
import { observer } from 'mobx-react-lite';
import { useMemo } from 'react';
import { usePageTitle } from '../../../shared/hooks/effects';
import { LoadingDots } from '../../../shared/kit/Loading';
import { plainText } from '../../../shared/markup/plainText';
import type { Offer } from '../../../shared/records/offer';
import { useServices } from '../../../shell/services';
import { getPage } from '../../filters/filterOptions';
import { PageHeader } from '../../nav/pageHeader/PageHeader';
import { CellContainer } from '../../product/layout/CellContainer';
import { ListFailure } from '../../shop/content/ListFailure';
import { ListPager } from '../../shop/content/ListPager';
import { useFetchedList } from '../../shop/content/useFetchedList';
import type { OfferSide } from '../offersApi';
import { getProductTitles } from './offerTitles';
import './OfferProductsPage.css';

interface OfferProductsPageProps {
  offer: Offer;
  /**
   * Which list to request. It also decides between the reward title and the condition title.
   */
  side: OfferSide;
}

/** Paginated list of all products of an offer's conditions or rewards. */
export const OfferProductsPage = observer(function OfferProductsPage({ offer, side }: OfferProductsPageProps) {
  const services = useServices();
  const { config, offersService, router } = services;
  const { id } = offer;
  const name = plainText(offer.name);
  const titles = getProductTitles(services, offer, offer.offer_progress);
  const title = side === 'reward_products' ? titles.reward : titles.condition;
  // A reward can be without a title, in which case the offer's name stands in.
  usePageTitle(title ?? name);
  // Memoized so that `CellContainer` gets the same object on each render until the ID or the name
  // changes.
  const department = useMemo(() => ({ label: name, params: { category_id: id } }), [id, name]);

  // The request reads the router when it runs, so a retry asks for the page that is current then.
  const { list, failed } = useFetchedList(
    () => {
      const { params } = router.globals;
      const { page } = params;
      const limit = config.productsPerPage;
      // Pages count from 1 and offsets from 0: page 3 with 60 products per page gives (3 - 1) * 60
      // = 120.
      return offersService.getProducts(id, side, { offerId: id, page, offset: (getPage(params) - 1) * limit, limit });
    },
    () => {},
  );

  // The dots need both conditions, since after a failure there may be no list either and the error
  // should stand alone.
  return (
    <div className="offer-products">
      <PageHeader
        label={title}
        breadcrumbs={[
          { label: name, state: 'main.offers.details', params: { offerId: String(id) } },
          { label: title ?? '' },
        ]}
      />
      {failed && <ListFailure {...failed} />}
      {!failed && !list && <LoadingDots />}
      {list && (
        <>
          <CellContainer items={list.items} addToCartSource="Product Offer Collection" department={department} />
          <ListPager itemCount={list.item_count} clickCategory="offer product collection pagination" />
        </>
      )}
    </div>
  );
});
