import { UIView } from '@uirouter/react';
import { observer } from 'mobx-react-lite';
import { useServices } from '../../../shell/services';
import { Columns } from './Columns';

/** Layout of all shop pages. The side menu is only shown on desktop. */
export const ShopLayout = observer(function ShopLayout() {
  const { isMobile } = useServices().mobileService;
  return (
    <Columns view="shop" menu={!isMobile && <UIView name="desktopMenu" />}>
      <UIView name="content" />
    </Columns>
  );
});
