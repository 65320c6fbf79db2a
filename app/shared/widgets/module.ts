import type { ComponentType } from 'react';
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

/** Attributes of markup are texts; a control whose props are more than texts makes of them what it can. */
const ofMarkup = (component: unknown) => ({ default: component as ComponentType<Record<string, string>> });

/** The kit's controls for markup and host pages. Features add their own under their names. */
export const widgetsModule: FeatureModule = {
  name: 'app.component.reactComponents',
  services: { reactCartLoyaltyBalanceDefaultProps: loyaltyBalanceProps },
  widgets: {
    'react-checkbox': () => import('../kit/Checkbox').then((code) => ofMarkup(code.Checkbox)),
    'react-error-window': () => import('../modals/ErrorWindow').then((code) => ofMarkup(code.ErrorWindow)),
    'react-image-tile': () => import('../kit/ImageTile').then((code) => ofMarkup(code.ImageTile)),
    'react-lazy-loading-indicator': () =>
      import('./LazyLoadingIndicator').then((code) => ofMarkup(code.LazyLoadingIndicator)),
  },
};
