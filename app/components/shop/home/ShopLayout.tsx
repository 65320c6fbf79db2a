import { UIView } from '@uirouter/react';
import { observer } from 'mobx-react-lite';
import { useServices } from '../../../shell/services';
import { Columns } from './Columns';

/** Every page of the shop, on desktop computers beside its menu. */
export const ShopLayout = observer(function ShopLayout() {
  const { isMobile } = useServices().mobileService;
  return (
    <Columns view="shop" menu={!isMobile && <UIView name="desktopMenu" />}>
      <UIView name="content" />
    </Columns>
  );
});
