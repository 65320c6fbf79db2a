import { observer } from 'mobx-react-lite';
import type { CSSProperties } from 'react';
import { createConfigurableStyles, styleConfig, themeColor } from '../../../shared/hooks/configurableStyles';
import { useServices } from '../../../shell/services';
import { MenuButton } from './menuButtons';

/** Inherits the color of the header by default. */
const useColor = createConfigurableStyles(
  (theme, { color }: { color?: string }) =>
    (color ? { '--button-color': themeColor(theme, color) } : {}) as CSSProperties,
  styleConfig<{ color?: string }>('mobileMenuButton', {}),
);

/** Toggles the slide-out menu. For the new header. */
export const MobileMenuButton = observer(function MobileMenuButton() {
  const { mobileNavService } = useServices();
  return <MenuButton styles={{ root: useColor() }} onClick={() => mobileNavService.toggleSlideOutMenu()} />;
});
