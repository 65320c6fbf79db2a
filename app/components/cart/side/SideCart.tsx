import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { useOnDemand } from '../../../shared/display/onDemand';
import { useServices } from '../../../shell/services';
import { hasSideCart, shouldShowSidecart } from './sideCartState';

/** The cart at the right edge of every page. A panel that starts closed is there once the shopper is. */
export const SideCart = observer(function SideCart() {
  const services = useServices();
  const { clientConfigService, config, rootScope, sideCartService } = services;
  const [exists] = useState(() => hasSideCart(services));
  const [isExpected, setExpected] = useState(!config.oneCart.enabled);
  const isShown = exists && shouldShowSidecart(services);
  const isOpen = isShown && rootScope.isSideCartOpen;
  const [loadPanel] = useState(() => async () => {
    const [code] = await Promise.all([import('./SideCartPanel'), clientConfigService.fetchLateConfig()]);
    return code.SideCartPanel;
  });
  const Expected = useOnDemand(loadPanel, exists && isExpected);
  // Each opening tries again what could not be fetched before.
  const Panel = useOnDemand(loadPanel, isOpen) ?? Expected;

  useEffect(() => rootScope.on('firstAction', () => setExpected(true)), [rootScope]);
  useEffect(() => {
    // Beside the panel, not after it.
    if (isOpen) import('./SideCartContent').catch(() => {});
  }, [isOpen]);
  const isOpenElsewhere = rootScope.isSideCartOpen && !isShown;
  useEffect(() => {
    if (isOpenElsewhere) sideCartService.closeSideCart();
  }, [isOpenElsewhere, sideCartService]);
  useEffect(() => {
    rootScope.showingSideCart = isShown;
    return () => {
      rootScope.showingSideCart = false;
    };
  }, [isShown, rootScope]);

  return exists && Panel && <Panel isShown={isShown} isOpen={isOpen} />;
});
