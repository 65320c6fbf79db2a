import { UIView } from '@uirouter/react';
import { observer } from 'mobx-react-lite';
import { useServices } from '../../../shell/services';
import './ShopLayout.css';

/** Every page of the shop, on desktop computers beside its menu. */
export const ShopLayout = observer(function ShopLayout() {
  const { isMobile } = useServices().mobileService;
  return (
    <div className="shop-layout" data-menu={!isMobile || undefined}>
      {!isMobile && (
        <aside>
          <UIView name="desktopMenu" />
        </aside>
      )}
      <div className="view shop">
        <UIView name="content" />
      </div>
    </div>
  );
});
