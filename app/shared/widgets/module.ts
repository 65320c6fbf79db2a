import { type ComponentType, createElement } from 'react';
import type { FeatureModule, Services } from '../../shell/services';

declare module '../../shell/services' {
  interface Services {
    reactCartLoyaltyBalanceDefaultProps: ReturnType<typeof loyaltyBalanceProps>;
  }
}

/** What the tile with the shopper's rewards shows unless its host says otherwise. */
const loyaltyBalanceProps = ({ lang, userService }: Services) => ({
  title: lang.values.loyaltyCartTitle,
  content: lang.values.loyaltyCartMessage,
  getValue() {
    const card = userService.getLoyaltyCard() || undefined;
    return lang.templateAsString(lang.values.loyaltyPointsDisplayFormat, { loyaltyPoints: card?.points_balance });
  },
});

/** A control for markup: it takes the attributes of these names, and no other. */
const ofMarkup = (component: unknown, ...names: string[]) => ({
  default: (attributes: Record<string, string>) =>
    createElement(
      component as ComponentType<Record<string, string>>,
      Object.fromEntries(Object.entries(attributes).filter(([name]) => names.includes(name))),
    ),
});

/** The kit's controls for markup and host pages. Features add their own under their names. */
export const widgetsModule: FeatureModule = {
  name: 'app.component.reactComponents',
  services: { reactCartLoyaltyBalanceDefaultProps: loyaltyBalanceProps },
  widgets: {
    'react-checkbox': async () => {
      const { Checkbox } = await import('../kit/Checkbox');
      return ofMarkup(Checkbox, 'checked', 'icon', 'id', 'labelText', 'size');
    },
    'react-error-window': async () => {
      const { ErrorWindow } = await import('../modals/ErrorWindow');
      return ofMarkup(ErrorWindow, 'body', 'errorTitle', 'requestId');
    },
    'react-image-tile': async () => {
      const { ImageTile } = await import('../kit/ImageTile');
      return ofMarkup(ImageTile, 'border', 'children');
    },
    'react-lazy-loading-indicator': async () => {
      const { LazyLoadingIndicator } = await import('./LazyLoadingIndicator');
      return ofMarkup(LazyLoadingIndicator);
    },
  },
};
