import { inspectorModule } from '../analytics/inspector/module';
import { analyticsModule } from '../analytics/service/module';
import { gigyaModule } from '../components/account/gigya/module';
import { personModule } from '../components/account/person/module';
import { registrationModule } from '../components/account/signIn/module';
import { cartModule } from '../components/cart/module';
import { sideCartModule } from '../components/cart/side/module';
import { checkoutModule } from '../components/checkout/module';
import { homeModule } from '../components/content/home/module';
import { mediaModule } from '../components/content/media/module';
import { placementsModule } from '../components/content/placements/module';
import { addressAutocompleteModule } from '../components/context/addressInput/module';
import { addressValidationModule } from '../components/context/addressRules/module';
import { contextButtonsModule } from '../components/context/buttons/module';
import { compareCartModule } from '../components/context/compare/module';
import { lightModeModule } from '../components/context/lightMode/module';
import { shoppingContextModule } from '../components/context/model/module';
import { contextPromptsModule } from '../components/context/prompts/module';
import { reservationModule } from '../components/context/reservation/module';
import { shoppingSelectorModule } from '../components/context/selector/module';
import { storesModule } from '../components/context/stores/module';
import { timeslotsModule } from '../components/context/timeslots/module';
import { demoModule } from '../components/demo/module';
import { tagsModule } from '../components/filters/tags/module';
import { footerModule } from '../components/footer/module';
import { savedListsModule } from '../components/lists/saved/module';
import { loyaltyModule } from '../components/loyalty/module';
import { membershipModule } from '../components/membership/module';
import { cartButtonsModule } from '../components/nav/cartButtons/module';
import { navModule } from '../components/nav/frame/module';
import { mobileOnboardingModule } from '../components/nav/onboarding/module';
import { userMenuModule } from '../components/nav/userMenu/module';
import { offersModule } from '../components/offers/module';
import { paymentModule } from '../components/payment/module';
import { productCellModule } from '../components/product/cell/module';
import { productDetailsModalModule } from '../components/product/details/module';
import { productModule } from '../components/product/record/module';
import { searchModule } from '../components/search/module';
import { categoriesModule } from '../components/shop/categories/module';
import { shopModule } from '../components/shop/module';
import { linksModule } from '../platform/links/module';
import { platformModule } from '../platform/module';
import { nativeModule } from '../platform/native/module';
import { offlineModule } from '../platform/offline/module';
import { retailerModule } from '../retailer/module';
import { barcodeScannerModule, displayModule } from '../shared/display/module';
import { imagesModule } from '../shared/images/module';
import { modalsModule } from '../shared/modals/module';
import { utilModule } from '../shared/util/module';
import { widgetsModule } from '../shared/widgets/module';
import { errorPagesModule, maintenanceModule } from './errors/module';
import { historyModule } from './history';
import { runtimeRoutesModule } from './runtimeRoutes';
import type { FeatureModule } from './services';

// The order of a list is the order in which its modules start, and so the order of their hooks and listeners.

/** Everything without a screen. A new module adds its import and its line. */
export const appService: FeatureModule = {
  name: 'app.service',
  requires: [
    platformModule,
    personModule,
    analyticsModule,
    contextButtonsModule,
    contextPromptsModule,
    paymentModule,
    lightModeModule,
    inspectorModule,
    cartModule,
    membershipModule,
    savedListsModule,
    nativeModule,
    placementsModule,
    historyModule,
    reservationModule,
    runtimeRoutesModule,
    shoppingContextModule,
    storesModule,
    tagsModule,
    productModule,
    timeslotsModule,
    linksModule,
    gigyaModule,
    loyaltyModule,
    categoriesModule,
  ],
};

/** Controls and small pieces that all features use. */
const appShared: FeatureModule = {
  name: 'app.shared',
  requires: [
    modalsModule,
    utilModule,
    displayModule,
    imagesModule,
    barcodeScannerModule,
    widgetsModule,
    cartButtonsModule,
    userMenuModule,
    productCellModule,
  ],
};

/** The features with their pages. */
export const appComponents: FeatureModule = {
  name: 'app.components',
  requires: [
    errorPagesModule,
    addressAutocompleteModule,
    addressValidationModule,
    demoModule,
    checkoutModule,
    compareCartModule,
    mediaModule,
    footerModule,
    homeModule,
    maintenanceModule,
    mobileOnboardingModule,
    navModule,
    offersModule,
    offlineModule,
    productDetailsModalModule,
    registrationModule,
    searchModule,
    appShared,
    shopModule,
    shoppingSelectorModule,
    sideCartModule,
    retailerModule,
  ],
};
