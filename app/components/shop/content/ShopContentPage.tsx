import { type Transition, UIView } from '@uirouter/react';
import { useEffect, useState } from 'react';
import { Markup } from '../../../shared/markup/Markup';
import type { StoreProduct } from '../../../shared/records/product';
import { useServices } from '../../../shell/services';
import { AddToCart } from '../../cart/AddToCart';
import { FlyerPreview } from '../../content/flyer/FlyerPreview';
import { PageHeader } from '../../nav/pageHeader/PageHeader';
import { Subcategories } from '../home/Subcategories';
import type { ShopSource, ShopTree } from '../states/shopTree';

interface ShopContentPageProps {
  /** None, or one without an endpoint, on pages that show the entries below them. */
  src?: ShopSource;
  tree: ShopTree;
  transition: Transition;
}

type Entry = StoreProduct & { store_product?: StoreProduct; product?: StoreProduct };

/** The products of a list, or the entries below the page. */
export function ShopContentPage({ src = {}, tree, transition }: ShopContentPageProps) {
  const { flyerPreviewService, rest, titleService } = useServices();
  const [products, setProducts] = useState<StoreProduct[]>([]);
  const { endpoint, params } = src;
  const { name } = tree.current;

  useEffect(() => {
    titleService.setTitle(name);
    if (!endpoint) return;
    const query = Object.fromEntries(
      Object.entries({ ...transition.params(), ...params }).filter(([, value]) => value != null),
    );
    rest<{ items: Entry[] }>('GET', endpoint, { query: { ...query, limit: 60 } }).then(
      ({ items }) =>
        setProducts(items.map((item) => item.store_product ?? item.product ?? item).filter((one) => one.ordering_parameters)),
      () => {},
    );
  }, [endpoint, name, params, rest, titleService, transition]);

  return (
    <>
      <PageHeader
        label={name}
        breadcrumbs={[...tree.parents.map((one) => ({ ...one, label: one.name })), { label: name, active: true }]}
      />
      {endpoint?.[0] === 'flyer' && (
        <FlyerPreview
          flyerData={flyerPreviewService.getFlyerData()}
          previewToken={flyerPreviewService.getPreviewToken()}
        />
      )}
      <UIView name="mobileMenu" />
      {endpoint ? (
        <ul className="product-cells">
          {products.map((product) => (
            <li key={product.id}>
              <Markup html={product.name} />
              <AddToCart product={product} />
            </li>
          ))}
        </ul>
      ) : (
        <Subcategories tree={tree} />
      )}
    </>
  );
}
