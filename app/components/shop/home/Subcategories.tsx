import { CategoryCard } from '../../product/layout/CategoryCard';
import type { ShopTree } from '../states/shopTree';

export function Subcategories({ tree }: { tree: ShopTree }) {
  return (
    <ul>
      {tree.children.map((child) => (
        <li key={`${child.state} ${child.id}`}>
          <CategoryCard category={child} tileSize="medium" href={child.state ?? ''} />
        </li>
      ))}
    </ul>
  );
}
