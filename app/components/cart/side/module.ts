import { page } from '../../../shell/page';
import type { FeatureModule } from '../../../shell/services';
import { listPrintModule } from '../../lists/print/module';
import { OneCartService } from './oneCartService';
import { SideCart } from './SideCart';
import { followSideCartEvents } from './sideCartState';

const oneCartModule: FeatureModule = {
  name: 'oneCartModule',
  services: { oneCartService: (services) => new OneCartService(services) },
  run: ({ oneCartService }) => oneCartService.start(),
};

export const sideCartModule: FeatureModule = {
  name: 'app.component.sideCartModule',
  requires: [oneCartModule, listPrintModule],
  states: ({ lang }) => [
    {
      name: 'main.sideCart',
      url: '/side-cart',
      ...page(async () => {
        await lang.fetchLateTexts();
        return (await import('./SideCartPage')).SideCartPage;
      }),
    },
  ],
  frameViews: { sideCart: SideCart },
  run: followSideCartEvents,
};
