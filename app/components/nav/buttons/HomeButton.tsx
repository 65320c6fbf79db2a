import { observer } from 'mobx-react-lite';
import { createConfigurableStyles, styleConfig, themeColor } from '../../../shared/hooks/configurableStyles';
import { useHomeUrl } from '../../../shared/hooks/shopState';
import { ButtonLink } from '../../../shared/kit/Button';
import { texts } from './texts';

const useColor = createConfigurableStyles(
  (theme, { color }: { color: string }) => ({ color: themeColor(theme, color) }),
  styleConfig('headerMiddleRowDesktop', { color: 'systemGrayscale00' }),
);

/** Home button of the new header. Leads to the retailer's web site if it is connected. */
export const HomeButton = observer(function HomeButton() {
  return (
    <ButtonLink
      variant="plain"
      round
      href={useHomeUrl()}
      iconBefore="icon-home"
      aria-label={texts.aria.goToHomepage}
      styles={{ root: useColor() }}
    />
  );
});
