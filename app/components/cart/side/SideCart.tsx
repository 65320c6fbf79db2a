/*
 * Decides whether the side cart panel is mounted, shown and open, and loads its code lazily. The
 * open flag lives in `rootScope`; two effects keep the shared flags in line with what this page
 * can show.
 */
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { PanelFailure } from '../../../shared/kit/LayerFailure';
import { type LoadFailureProps, lazyComponent, loadActionsQuietly } from '../../../shell/lazyLoading';
import { useServices } from '../../../shell/services';
import { hasSideCart } from './sideCartState';

function SideCartFailure({ isOpen, onRetry }: LoadFailureProps & { isOpen: boolean }) {
  const { sideCartService } = useServices();
  return (
    <PanelFailure
      isOpen={isOpen}
      onOpen={() => sideCartService.openSideCart()}
      onClose={() => sideCartService.closeSideCart()}
      onRetry={onRetry}
    />
  );
}

const Panel = lazyComponent(() => loadActionsQuietly().then((code) => code.SideCartPanel), undefined, SideCartFailure);

/** Side cart of every page. If it starts closed, it is not rendered before the shopper's first action. */
export const SideCart = observer(function SideCart() {
  const services = useServices();
  const { config, rootScope, sideCartService } = services;
  const exists = hasSideCart(services);
  const isShown = exists && sideCartService.shouldShowSidecart();
  const isOpen = isShown && rootScope.isSideCartOpen;

  // Open according to the shared flag, but not shown here. Closing resets that state, so the panel
  // doesn't spring open once it can be shown again.
  const isOpenElsewhere = rootScope.isSideCartOpen && !isShown;
  useEffect(() => {
    if (isOpenElsewhere) sideCartService.closeSideCart();
  }, [isOpenElsewhere, sideCartService]);
  // Publishes the visibility for other code. The cleanup also runs before each change of
  // `isShown`, and on unmount it leaves the flag false.
  useEffect(() => {
    rootScope.showingSideCart = isShown;
    return () => {
      rootScope.showingSideCart = false;
    };
  }, [isShown, rootScope]);

  // An open cart is not deferred, even before the first interaction.
  const isDeferred = config.oneCart.enabled && !rootScope.hasInteracted && !isOpen;
  return exists && !isDeferred && <Panel isShown={isShown} isOpen={isOpen} />;
});
