/*
 * Shows a collection in a dialog and fetches one page at a time. The page number drives
 * everything: it is part of the key given to `useFetched` and determines the requested offset, and
 * the reply supplies the title, the cells and the number of pages. The dialog dismisses itself
 * when a router transition starts or when fetching fails.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useEffectEvent, useMemo, useRef, useState } from 'react';
import type { PathPart } from '../../../platform/http/path';
import { FeaturedHeader } from '../../../shared/display/FeaturedHeader';
import { useFetched } from '../../../shared/hooks/useFetched';
import { Button } from '../../../shared/kit/Button';
import { DialogBar } from '../../../shared/kit/Dialog';
import { LoadingDots } from '../../../shared/kit/Loading';
import { Pager } from '../../../shared/kit/Pager';
import { Markup } from '../../../shared/markup/Markup';
import type { DialogProps } from '../../../shared/modals/modals';
import { useServices } from '../../../shell/services';
import { CartIconButton } from '../../nav/buttons/CartIconButton';
import { CellContainer } from './CellContainer';
import './CollectionDialog.css';
import { texts } from '../texts';

interface CollectionDialogProps extends DialogProps<unknown> {
  endpoint: readonly PathPart[];
}

/** Paginated list of a collection's products. */
export const CollectionDialog = observer(function CollectionDialog({ endpoint, dismiss }: CollectionDialogProps) {
  const { analytics, auth, collectionsService, config, mobileService, router } = useServices();
  const { isMobile } = mobileService;
  // Only changes the label of the cart button, which is shown on phones.
  const isInStore = auth.getContext().intent === 'instore';
  const limit = config.productsPerPage;
  const top = useRef<HTMLDivElement>(null);
  const [page, setPage] = useState(1);
  // Pages count from 1 and offsets from 0. With a limit of 24, page 3 requests offset 48.
  const { value: collection, failure } = useFetched([...endpoint, page].join('/'), () =>
    collectionsService.getPage(endpoint, (page - 1) * limit, limit),
  );
  // Without a collection, `item_count` is 0, which hides the pager.
  const { id, name, featured, item_count = 0 } = collection ?? {};
  // `CellContainer` memoizes by the identity of this object, so it must not be rebuilt on every
  // render.
  const department = useMemo(() => ({ label: name, params: { category_id: id } }), [id, name]);
  // Entries without a `store_product` become an empty array, which `flatMap` removes.
  const products = useMemo(() => (collection?.items ?? []).flatMap((item) => item.store_product ?? []), [collection]);

  // Calls the latest `dismiss` without making it a dependency, so the effects below don't run
  // again when the parent passes a new function.
  const dismissDialog = useEffectEvent(() => dismiss());
  // The empty criteria match every transition. `onStart` returns a function that removes the hook,
  // and the effect uses it as its cleanup.
  useEffect(() => router.transitionService.onStart({}, () => dismissDialog()) as () => void, [router]);
  useEffect(() => {
    if (failure) dismissDialog();
  }, [failure]);

  function goToPage(next: number) {
    analytics.logEvent(isMobile ? 'catalog products pagination' : 'collection modal pagination', 'click');
    // Scrolls first; the focus call then uses `preventScroll` so that it doesn't move the view
    // again.
    top.current?.scrollIntoView();
    // The focused page button is removed while the next page is loading.
    top.current?.focus({ preventScroll: true });
    setPage(next);
  }

  function close() {
    analytics.logEvent('collection modal close button', 'click');
    dismiss();
  }

  return (
    <div ref={top} className="collection-window" tabIndex={-1}>
      <DialogBar data-floating={featured || undefined}>
        <Button variant="plain" round iconBefore="icon-close" aria-label={texts.aria.modalClose} onClick={close} />
        {name && !featured && (
          <h1>
            <Markup html={name} />
          </h1>
        )}
        {isMobile && <CartIconButton label={isInStore ? texts.aria.goToList : undefined} />}
      </DialogBar>
      {collection ? (
        <>
          {!products.length && <p>{texts.noItemsFound}</p>}
          {featured && <FeaturedHeader collection={collection} hideBack />}
          <CellContainer items={products} addToCartSource="Collection Modal" department={department} />
        </>
      ) : (
        <LoadingDots />
      )}
      {item_count > limit && <Pager page={page} totalPages={Math.ceil(item_count / limit)} onChange={goToPage} />}
    </div>
  );
});
