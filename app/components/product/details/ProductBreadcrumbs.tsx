/*
 * Builds the path of links above a product: two fixed shop pages, then the product's categories in
 * their given order, then the product itself. The list is rebuilt in each render from the product
 * and the router's state. Until the product is loaded, only the fixed links are shown.
 */
import { observer } from 'mobx-react-lite';
import { Markup } from '../../../shared/markup/Markup';
import { sameId } from '../../../shared/records/common';
import type { ProductPlacement, StoreProduct } from '../../../shared/records/product';
import { useServices } from '../../../shell/services';
import { Breadcrumbs, type Crumb } from '../../nav/pageHeader/Breadcrumbs';
import { getProductPageParams } from '../record/products';
import { texts } from './texts';

interface ProductBreadcrumbsProps {
  product?: StoreProduct;
  placement: ProductPlacement;
  /** The product is shown over another page: the last breadcrumb links to its own page. */
  isOverlay: boolean;
}

export const ProductBreadcrumbs = observer(function ProductBreadcrumbs(props: ProductBreadcrumbsProps) {
  const { product, placement, isOverlay } = props;
  const { router } = useServices();
  const { departments, waysToShop } = texts;
  const crumbs: Crumb[] = [
    { label: waysToShop, state: 'main.shop' },
    { label: departments, state: 'main.shop.categories' },
  ];
  // The category that the current route already shows gets no target state. `inherit: false` keeps
  // the other parameters of the current route out of the category link.
  for (const { id, name } of product?.categories ?? [])
    crumbs.push({
      label: name,
      state: sameId(id, router.globals.params.category_id) ? undefined : 'main.shop.category',
      params: { category_id: String(id) },
      options: { inherit: false },
    });
  // The name can contain markup, so it is rendered as such and not as plain text.
  if (product)
    crumbs.push({
      label: <Markup html={product.name} />,
      state: isOverlay ? 'main.product' : undefined,
      params: getProductPageParams(product, placement),
      analyticsCategory: 'breadcrumbs active link',
    });
  return <Breadcrumbs crumbs={crumbs} isOverlay={isOverlay} />;
});
