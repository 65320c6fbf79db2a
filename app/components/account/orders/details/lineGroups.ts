/*
 * Turns the lines of an order into named groups. Subscriptions are dropped, lines with categories
 * are grouped by department, and the rest form one last group. Additional order items are not
 * included.
 */
import type { Order, OrderItem } from '../../../../shared/records/order';
import { withFallback } from '../../../../shared/util/withFallback';
import type { Services } from '../../../../shell/services';
import { isSubscription } from '../../../product/record/products';
import { groupByDepartment } from '../../../shop/categories/groupByDepartment';
import { texts } from '../texts';

export interface LineGroup {
  name: string;
  items: readonly OrderItem[];
}

/** Groups the lines by department. Products without a department come last. */
export async function groupLines(services: Services, order: Order): Promise<LineGroup[]> {
  // False for a line without a product, as well as for a product with an empty category list.
  const hasCategory = ({ store_product }: OrderItem) => Boolean(store_product?.categories?.length);
  const products = order.order_items.filter(({ store_product }) => !isSubscription(store_product));
  const categories = await withFallback(services.catalogCategoriesService.fetchCategories(), []);
  const { orderedCategories, categorizedProducts } = groupByDepartment(products.filter(hasCategory), categories);
  // The exact complement of the filter above, so no line is lost or listed twice between the two.
  const uncategorized = products.filter((item) => !hasCategory(item));
  return [
    ...orderedCategories.map((name) => ({ name, items: categorizedProducts[name] ?? [] })),
    ...(uncategorized.length ? [{ name: texts.uncategorizedCategory, items: uncategorized }] : []),
  ];
}
