import { formatCurrency } from '../../../shared/kit/currency';
import { plainText } from '../../../shared/markup/plainText';
import type { StoreProduct } from '../../../shared/records/product';
import { useServices } from '../../../shell/services';

/** The newer look of a product in a list. */
export function ItemTile({ product: item }: { product: StoreProduct }) {
  const { imageURLService } = useServices();
  return (
    <a href={`/product/${item.id}`}>
      <img src={imageURLService.getProductImageURL(item, 'medium')} alt="" loading="lazy" width="160" height="160" />
      <div>{plainText(item.name)}</div>
      <div>{formatCurrency(item.sale_price || item.base_price)}</div>
    </a>
  );
}
