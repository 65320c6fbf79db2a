/*
 * Provides round, plain icon buttons for the header, which share one set of base props. What a
 * caller can replace depends on where its props are spread: later props win.
 */
import { observer } from 'mobx-react-lite';
import { createConfigurableStyles, styleConfig, themeColor } from '../../../shared/hooks/configurableStyles';
import { useHomeUrl } from '../../../shared/hooks/shopState';
import { Button, ButtonLink, type ButtonProps } from '../../../shared/kit/Button';
import { useServices } from '../../../shell/services';
import { openLoyalty } from '../frame/openLoyalty';
import { texts } from './texts';

const ICON_BUTTON = { variant: 'plain', round: true } as const;

/**
 * The caller's props come last, so they can replace the icon and label as well as add the click
 * handler.
 */
export const SearchButton = observer(function SearchButton(props: ButtonProps) {
  return <Button {...ICON_BUTTON} iconBefore="icon-search" aria-label={texts.aria.search} {...props} />;
});

/** Opens the loyalty card. */
export const LoyaltyButton = observer(function LoyaltyButton(props: ButtonProps) {
  const services = useServices();
  // `onClick` follows the spread, so the button opens the loyalty card whatever handler a caller
  // passes.
  return <Button {...ICON_BUTTON} iconBefore="icon-rewards" {...props} onClick={() => openLoyalty(services)} />;
});

/**
 * Shares the settings of the header's middle row, so the home button follows that row's color.
 */
const useMiddleRowColor = createConfigurableStyles(
  (theme, { color }: { color: string }) => ({ color: themeColor(theme, color) }),
  styleConfig('headerMiddleRowDesktop', { color: 'systemGrayscale00' }),
);

export const HomeButton = observer(function HomeButton({ size }: Pick<ButtonProps, 'size'>) {
  return (
    <ButtonLink
      {...ICON_BUTTON}
      href={useHomeUrl()}
      size={size}
      iconBefore="icon-home"
      aria-label={texts.aria.goToHomepage}
      styles={{ root: useMiddleRowColor() }}
    />
  );
});
