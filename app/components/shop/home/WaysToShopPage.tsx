import { StateLink } from '../../../shell/StateLink';
import type { ShopTree } from '../states/shopTree';

export function WaysToShopPage({ tree }: { tree: ShopTree }) {
  return (
    <ul>
      {tree.children.map((child) => (
        <li key={child.name}>
          <StateLink to={child.state ?? ''} params={child.params}>
            {child.name}
          </StateLink>
        </li>
      ))}
    </ul>
  );
}
