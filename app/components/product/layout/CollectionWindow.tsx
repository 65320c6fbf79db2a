/*
 * Loads a collection page by page with its own request effect and shows it in a window. Changing
 * the page clears the current collection, requests the next slice and stores the reply, from which
 * title, cells and pager are derived. A started router transition dismisses the window. On phones
 * the header also links to the cart or the in-store list, depending on the intent of the shopper.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useEffectEvent, useMemo, useRef, useState } from 'react';
import type { PathPart } from '../../../platform/http/path';
import { Button, ButtonLink } from '../../../shared/kit/Button';
import { LoadingDots } from '../../../shared/kit/Loading';
import { Pager } from '../../../shared/kit/Pager';
import { Markup } from '../../../shared/markup/Markup';
import type { WindowProps } from '../../../shared/modals/modals';
import { FeaturedHeader } from '../../../shared/pack/FeaturedHeader';
import type { ProductListPage, StoreProduct } from '../../../shared/records/product';
import { useServices } from '../../../shell/services';
import { CellContainer } from './CellContainer';
import './CollectionWindow.css';

interface CollectionWindowProps extends WindowProps<unknown> {
  endpoint: readonly PathPart[];
}

type Collection = ProductListPage<{ item_type: string; store_product: StoreProduct }>;

/** The products of a collection, page by page. */
export const CollectionWindow = observer(function CollectionWindow({ endpoint, dismiss }: CollectionWindowProps) {
  const { analytics, config, lang, mobileService, rest, router } = useServices();
  const { isMobile } = mobileService;
  const limit = config.productsPerPage;
  // Hides the global `window` inside this component.
  const window = useRef<HTMLDivElement>(null);
  const [page, setPage] = useState(1);
  const [collection, setCollection] = useState<Collection>();
  // Between pages `collection` is undefined, so `item_count` falls back to 0 and the pager
  // disappears until the reply arrives.
  const { id, name, featured, item_count = 0 } = collection ?? {};
  const department = useMemo(() => ({ label: name, params: { category_id: id } }), [id, name]);
  // Keeps entries of type `store_product` and unwraps them; `flatMap` drops the others through the
  // empty array.
  const products = useMemo(
    () => (collection?.items ?? []).flatMap((item) => (item.item_type === 'store_product' ? item.store_product : [])),
    [collection],
  );

  // An effect event sees the current `dismiss`, so the transition hook is registered again only
  // when `router` changes.
  const leave = useEffectEvent(() => dismiss());
  useEffect(() => router.transitionService.onStart({}, () => leave()) as () => void, [router]);

  // Compares `endpoint` by identity, so the caller must keep passing the same array. A new array
  // with equal parts would clear the products and request them again.
  useEffect(() => {
    // Belongs to one run of the effect. If the shopper turns from page 1 to page 2 before the
    // first reply arrives, the cleanup sets the flag of the first run to false and its late reply
    // can't replace page 2.
    let isHere = true;
    setCollection(undefined);
    // With a limit of 20, page 1 starts at offset 0 and page 3 at offset 40.
    const query = { offset: (page - 1) * limit, limit };
    rest<Collection>('GET', endpoint, { query }).then(
      (reply) => isHere && setCollection(reply),
      () => {},
    );
    return () => {
      isHere = false;
    };
  }, [endpoint, limit, page, rest]);

  function turnTo(next: number) {
    analytics.logEvent(isMobile ? 'catalog products pagination' : 'collection modal pagination', 'click');
    window.current?.scrollIntoView();
    setPage(next);
  }

  function close() {
    analytics.logEvent('collection modal close button', 'click');
    dismiss();
  }

  const closeButton = (
    <Button variant="plain" round iconBefore="icon-close" aria-label={lang.aria.modalClose} onClick={close} />
  );
  return (
    <div ref={window} className="collection-window">
      <header data-floating={featured || undefined}>
        {closeButton}
        {!featured && (
          <h1>
            <Markup html={name} />
          </h1>
        )}
        {isMobile && <ListLink />}
      </header>
      {!collection?.items.length && <LoadingDots />}
      {collection && featured && <FeaturedHeader collection={collection} hideBack />}
      <CellContainer items={products} addToCartSource="Collection Modal" department={department} />
      {item_count > limit && <Pager page={page} totalPages={Math.ceil(item_count / limit)} onChange={turnTo} />}
    </div>
  );
});

/** The way to the cart, or to the list for the store. */
const ListLink = observer(function ListLink() {
  const { auth, cartService, lang } = useServices();
  const itemCount = cartService.countItems();
  const isForStore = auth.user?.context?.intent === 'instore';
  // Only the cart label includes the item count.
  const label = isForStore
    ? lang.aria.goToList
    : lang.templateAsString(lang.aria.cartIconButton, { itemCount, context: 'cart' });
  // The count is compared with 0 because React would render a bare `0`, whereas it renders nothing
  // for `false`.
  return (
    <ButtonLink
      variant="plain"
      to={isForStore ? 'main.inStoreList.review' : 'main.checkout.cart'}
      iconBefore={isForStore ? 'icon-list' : 'icon-cart'}
      aria-label={label}
    >
      {itemCount > 0 && itemCount}
    </ButtonLink>
  );
});
