import { observer } from 'mobx-react-lite';
import { slugify } from '../../../shared/filters/text';
import { AnalyticsLink } from '../../../shared/kit/AnalyticsLink';
import { FontIcon } from '../../../shared/kit/Icon';
import { Markup } from '../../../shared/markup/Markup';
import { plainText } from '../../../shared/markup/plainText';
import { sameId } from '../../../shared/records/common';
import type { StoreProduct } from '../../../shared/records/product';
import { useServices } from '../../../shell/services';
import type { ProductPlacement } from './productDetailsModal';

interface ProductBreadcrumbsProps {
  product?: StoreProduct;
  placement: ProductPlacement;
  /** The product shows over another page: its own is one more step. */
  isOverPage: boolean;
}

/** The way from the first page to the product. */
export const ProductBreadcrumbs = observer(function ProductBreadcrumbs(props: ProductBreadcrumbsProps) {
  const { product, placement, isOverPage } = props;
  const { lang, router } = useServices();
  const { aria, values: texts } = lang;
  const name = product && <Markup html={product.name} />;
  const click = { category: 'breadcrumbs link' };
  return (
    <nav className="product-breadcrumbs" aria-label={aria.breadcrumbs}>
      <ol>
        <li>
          <AnalyticsLink
            to="main.home"
            aria-label={aria.goToHomepage}
            clickAnalytics={{ category: 'breadcrumbs home link' }}
          >
            <FontIcon className="icon-home" />
          </AnalyticsLink>
        </li>
        <li>
          <AnalyticsLink to="main.shop" clickAnalytics={click}>
            {texts.waysToShop}
          </AnalyticsLink>
        </li>
        <li>
          <AnalyticsLink to="main.shop.categories" clickAnalytics={click}>
            {texts.departments}
          </AnalyticsLink>
        </li>
        {product?.categories?.map((category) => (
          <li key={category.id}>
            {sameId(category.id, router.globals.params.category_id) ? (
              category.name
            ) : (
              <AnalyticsLink
                to="main.shop.category"
                params={{ category_id: String(category.id) }}
                options={{ inherit: false }}
                clickAnalytics={click}
              >
                {category.name}
              </AnalyticsLink>
            )}
          </li>
        ))}
        {product && (
          <li aria-current={isOverPage ? undefined : 'page'}>
            {isOverPage ? (
              <AnalyticsLink
                to="main.product"
                params={{ id: String(product.id), name: slugify(plainText(product.name)), placement }}
                clickAnalytics={{ category: 'breadcrumbs active link' }}
              >
                {name}
              </AnalyticsLink>
            ) : (
              name
            )}
          </li>
        )}
      </ol>
    </nav>
  );
});
