import { useServices } from '../../../shell/services';
import { MenuButton } from './buttons';

/** Opens the slide-out menu from the newer header. */
export function MobileMenuButton() {
  const { appEventBus } = useServices();
  return <MenuButton onClick={() => appEventBus.emit('toggle-slideout-menu')} />;
}
