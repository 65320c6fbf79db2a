import { useEffect, useState } from 'react';
import type { PathPart } from '../../../platform/http/path';
import { LoadingDots } from '../../../shared/kit/Loading';
import { WindowHeader } from '../../../shared/kit/Window';
import type { WindowProps } from '../../../shared/modals/modals';
import type { ProductListPage, StoreProduct } from '../../../shared/records/product';
import { useServices } from '../../../shell/services';
import { CellContainer } from './CellContainer';

interface CollectionWindowProps extends WindowProps<unknown> {
  endpoint: readonly PathPart[];
}

/** The products of a collection, page by page. */
export function CollectionWindow({ endpoint, dismiss }: CollectionWindowProps) {
  const { config, rest } = useServices();
  const [collection, setCollection] =
    useState<ProductListPage<{ item_type: 'store_product'; store_product: StoreProduct }>>();
  useEffect(() => {
    rest<NonNullable<typeof collection>>('GET', endpoint, { query: { offset: 0, limit: config.productsPerPage } }).then(
      setCollection,
      () => {},
    );
  }, [rest, config, endpoint]);
  return (
    <>
      <WindowHeader onClose={() => dismiss()}>{collection?.name}</WindowHeader>
      {collection ? <CellContainer items={collection.items} addToCartSource="Collection Modal" /> : <LoadingDots />}
    </>
  );
}
