import type { FeatureModule, Services } from '../../shell/services';

declare module '../../shell/services' {
  interface Services {
    reactCartLoyaltyBalanceDefaultProps: ReturnType<typeof loyaltyBalanceProps>;
  }
}

const controls = () => import('./controls');

/** What the tile with the shopper's rewards shows unless its host says otherwise. */
const loyaltyBalanceProps = ({ lang, userService }: Services) => ({
  title: lang.values.loyaltyCartTitle,
  content: lang.values.loyaltyCartMessage,
  getValue() {
    const card = userService.getLoyaltyCard() || undefined;
    return lang.templateAsString(lang.values.loyaltyPointsDisplayFormat, { loyaltyPoints: card?.points_balance });
  },
});

/** The kit's controls for markup and host pages. Features add their own under their names. */
export const widgetsModule: FeatureModule = {
  name: 'app.component.reactComponents',
  services: { reactCartLoyaltyBalanceDefaultProps: loyaltyBalanceProps },
  widgets: {
    'react-checkbox': () => controls().then((code) => ({ default: code.ReactCheckbox })),
    'react-error-window': () => controls().then((code) => ({ default: code.ReactErrorWindow })),
    'react-image-tile': () => controls().then((code) => ({ default: code.ReactImageTile })),
    'react-lazy-loading-indicator': () => controls().then((code) => ({ default: code.ReactLazyLoadingIndicator })),
  },
};
