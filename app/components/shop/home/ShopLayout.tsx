import { UIView } from '@uirouter/react';

/** Every page of the shop, beside its menu. */
export function ShopLayout() {
  return (
    <div className="view shop">
      <UIView name="desktopMenu" className="shop-menu-column" />
      <UIView name="content" />
    </div>
  );
}
