import type { FeatureModule } from '../../shell/services';
import { AppFooter } from './AppFooter';
import { Footer } from './Footer';

export const footerModule: FeatureModule = {
  name: 'app.component.footerModule',
  frameViews: { footer: Footer, appFooter: AppFooter },
};
