/*
 * Searches the products of an order's store and lists the results in pages. The URL is the source
 * of the search: useSearchParams reads term and page from it, and a change of either makes
 * fetchPage run again. Without a term the list shows the suggested products, if there are any.
 * Whether suggestions were passed also selects the kind of cell: one that adds products directly,
 * or one without cart controls. A failed search is repeated when the root scope emits reloadState.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useEffectEvent, useState } from 'react';
import { useFetched } from '../../../shared/hooks/useFetched';
import { LoadingDots } from '../../../shared/kit/Loading';
import type { Order } from '../../../shared/records/order';
import type { StoreProduct } from '../../../shared/records/product';
import { type Services, useServices } from '../../../shell/services';
import { texts } from '../../account/orders/texts';
import { getPage } from '../../filters/filterOptions';
import { getCurrentState } from '../../nav/frame/pages';
import { ProductCell } from '../../product/cell/ProductCell';
import { KovraSearchNav } from '../../search/box/KovraSearchNav';
import '../../product/layout/CellContainer.css';
import { RelatedProduct } from '../../product/related/RelatedProduct';
import { texts as searchTexts } from '../../search/results/texts';
import { ListPager } from '../../shop/content/ListPager';
import './OrderSearch.css';

/**
 * Used for the request and for the pager, which have to agree: 30 results make pages of 12, 12 and
 * 6.
 */
export const PRODUCTS_PER_PAGE = 12;

/** Maximum length of the search term in the message for no results. */
const MAX_TERM_LENGTH = 50;

interface OrderSearchProps {
  order: Order;
  /** Shown without a search term. If given, products can be added to the order directly. */
  suggested?: readonly StoreProduct[];
}

/** Product search in the store of an order. */
export const OrderSearch = observer(function OrderSearch({ order, suggested }: OrderSearchProps) {
  const services = useServices();
  const { lang, rootScope } = services;
  const { page, term } = useSearchParams();
  // The key combines page and term, for example "2 milk", so a change of either starts a new
  // fetch.
  const { value: found, failure, retry } = useFetched(`${page} ${term}`, () => fetchPage(services, order, term, page));
  // As an effect event it sees the latest failure and retry without being a dependency, so the
  // listener below isn't registered anew on every render. It does nothing unless the last fetch
  // failed.
  const retryFailedFetch = useEffectEvent(() => failure && retry());
  useEffect(() => rootScope.on('reloadState', () => void retryFailedFetch()), [rootScope]);
  const isLoading = !found && !failure;
  // With a term, only search results count: the list is empty until they arrive, and suggestions
  // don't reappear if nothing is found.
  const products = term ? (found?.items ?? []) : (suggested ?? []);
  // Zero while loading, after a failure and without a term, which hides the pager in these cases.
  const count = found?.item_count ?? 0;

  return (
    <section className="order-search">
      <KovraSearchNav searchTerm={term} focusInitially liteMode />
      {!term && !suggested && <p>{texts.orderAddOn.searchDisclaimer}</p>}
      {/* Always rendered: screen readers announce only changes of an existing live region. */}
      <p role="status">
        {term && count > 0 && `${count} ${searchTexts.searchResults.toLowerCase()} ${texts.for} '${term}'`}
        {term &&
          found &&
          !count &&
          lang.templateAsString(searchTexts.nothingFound, { searchResult: term.slice(0, MAX_TERM_LENGTH) })}
      </p>
      {isLoading && <LoadingDots />}
      {products.length > 0 && (
        <div className="cells-frame">
          <ol className="cells">
            {products.map((product, index) => (
              <li key={product.id}>
                {suggested ? (
                  <ProductCell product={product} index={index} productDetailsModalLink isExternalRoutesDisabled />
                ) : (
                  <RelatedProduct product={product} index={index} location="Cart Item Related" withoutCart />
                )}
              </li>
            ))}
          </ol>
        </div>
      )}
      {count > 0 && <ListPager itemCount={count} pageSize={PRODUCTS_PER_PAGE} clickCategory="search pagination" />}
    </section>
  );
});

async function fetchPage({ analytics, productsService }: Services, order: Order, term: string, page: number) {
  // Without a term there is neither a request nor an analytics event, just an empty result that
  // ends the loading state.
  if (!term) return { items: [], item_count: 0 };
  const found = await productsService.searchForOrder(order, term, page, PRODUCTS_PER_PAGE);
  // Runs for each fetched page, so paging through one search logs its term repeatedly.
  analytics.logEvent('search results', 'search', term, found.item_count);
  return found;
}

/**
 * Returns search term and page from the URL. Keeps the last values while another page is opened, because its parameters
 * replace them.
 */
function useSearchParams() {
  const services = useServices();
  const { params } = services.router.globals;
  const state = getCurrentState(services);
  // The state never gets a setter, so it stays the router state of the first render and identifies
  // the page this search belongs to.
  const [pageState] = useState(state);
  // These defaults last only for the first render: with "milk" and page 2 in the URL, the check
  // below replaces them before anything is displayed.
  const [query, setQuery] = useState({ page: 1, term: '' });
  const current = { page: getPage(params), term: String(params.search_term ?? '') };
  // Setting state during rendering makes React render again at once. The fields are compared
  // singly, because current is a new object each time and comparing the objects would loop
  // forever. Once the router is in another state, the condition fails and query stays as it was.
  if (state === pageState && (current.page !== query.page || current.term !== query.term)) setQuery(current);
  return query;
}
