/*
 * Registers both footers from `pageEnds` as frame views, keyed by slot.
 */
import type { FeatureModule } from '../../shell/services';
import { AppFooter, Footer } from './pageEnds';

export const footerModule: FeatureModule = {
  name: 'app.component.footerModule',
  frameViews: { footer: Footer, appFooter: AppFooter },
};
