/*
 * Renders a heading, the store's address and a table for each group, in the order of the record's
 * keys. `writePage` renders this once and copies the resulting HTML into another window, so event
 * handlers and later updates don't reach the printed page. It therefore has to show everything in
 * its first render.
 */
import { observer } from 'mobx-react-lite';
import type { CartItem } from '../../../shared/records/cart';
import type { Store } from '../../../shared/records/store';
import { useServices } from '../../../shell/services';
import { configsString } from '../../product/options/configurationText';
import { ProductPrices } from '../../product/prices/ProductPrices';
import { getProductLabel } from '../../product/record/products';
import './PrintedList.css';
import { texts } from './texts';

interface PrintedListProps {
  title: string;
  store?: Store;
  /** Items by group name, in display order. */
  categorizedItems: Record<string, CartItem[]>;
}

/** Printable list with a table per department. */
export const PrintedList = observer(function PrintedList({ title, store, categorizedItems }: PrintedListProps) {
  const { address1, address2, address3, city, province, postal_code } = store?.address ?? {};
  // Empty parts are filtered out before joining: a store with just the name "Main" and the city
  // "Salem" prints "Main, Salem."
  const place = [store?.name, address1, address2, address3, city, province, postal_code];
  return (
    <main className="printed-list">
      <h1>{title}</h1>
      {store && <p>{place.filter(Boolean).join(', ')}.</p>}
      {Object.entries(categorizedItems).map(([category, items]) => (
        <table key={category}>
          <thead>
            <tr>
              <td />
              <th scope="col">{category}</th>
              <th scope="col">{texts.price}</th>
              <th scope="col">{texts.quantity}</th>
            </tr>
          </thead>
          <tbody>
            {items.map((item, index) => (
              <PrintedItem key={index} item={item} />
            ))}
          </tbody>
        </table>
      ))}
    </main>
  );
});

/**
 * Custom items have no `store_product`. Their name comes from `pseudo_product`, and the picture
 * and price cells stay empty but are still rendered, so that the columns line up with the table
 * head. The unit after the quantity appears just for products ordered by weight.
 */
const PrintedItem = observer(function PrintedItem({ item }: { item: CartItem }) {
  const { imageURLService } = useServices();
  const { comment, pseudo_product, quantity, store_product: product, unit_price } = item;
  const name = product ? getProductLabel(product) : pseudo_product?.name;
  const picture = `${name} image`;
  return (
    <tr>
      <td>{product && <img src={imageURLService.getProductImageURL(item, 'small')} alt={picture} />}</td>
      <td>
        {name}
        {item.product_config && <p>{configsString(item)}</p>}
        {comment && <p>{comment}</p>}
      </td>
      <td>{product && <ProductPrices product={product} unitPrice={unit_price} />}</td>
      <td>
        {quantity} {product?.order_by_weight && product.ordering_parameters.display_name}
      </td>
    </tr>
  );
});
