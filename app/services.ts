import { AnalyticsDispatcher } from './analytics/dispatcher/analyticsDispatcher';
import { UserAnalytics } from './analytics/flows/userAnalytics';
import { ErrorReporting } from './analytics/monitoring/errorReporting';
import { Analytics } from './analytics/service/analytics';
import { Canvas } from './analytics/service/canvas';
import { AddressList } from './components/account/addresses/addressList';
import { GigyaService } from './components/account/gigya/gigyaService';
import { ExternalOAuth2IdpService } from './components/account/login/externalOAuth2IdpService';
import { RegistrationService } from './components/account/login/registrationService';
import { cartApi, defaultListApi } from './components/cart/core/cartApi';
import { CartService } from './components/cart/core/cartService';
import { cartStore, inStoreListStore } from './components/cart/core/shoppingListStore';
import { ShoppingListUtils } from './components/cart/core/shoppingListUtils';
import { CartOverlayService } from './components/cart/side/cartOverlayService';
import { SideCartService } from './components/cart/side/sideCartService';
import { PromoCodeService } from './components/checkout/promoCodes/promoCodeService';
import { RxUpSellService } from './components/checkout/upsell/rxUpSellService';
import { CollectionsService } from './components/content/collections/collectionsService';
import { VideoModalService } from './components/content/media/videoModalService';
import { PlacementsService } from './components/content/placements/placementsService';
import { HeaderFooterSyncService } from './components/content/site/headerFooterSyncService';
import { CompareCartService } from './components/context/compare/compareCartService';
import { EComLightService } from './components/context/lightMode/eComLightService';
import { ShoppingContextService } from './components/context/model/shoppingContextService';
import { ReservationService } from './components/context/reservation/reservationService';
import { ShoppingSelectorService } from './components/context/selector/shoppingSelectorService';
import { StoresService } from './components/context/stores/storesService';
import { TimeslotService } from './components/context/timeslots/timeslotService';
import { TagsService } from './components/filters/tags/tagsService';
import { ShoppingListCache } from './components/lists/offline/shoppingListCache';
import { SavedLists } from './components/lists/saved/savedLists';
import { LoyaltyOnboardingService } from './components/loyalty/loyaltyOnboardingService';
import { UserService } from './components/loyalty/userService';
import { Express } from './components/membership/express/express';
import { ImportTlAccountService, TrelliscoCustomerLinkModalService } from './components/membership/link/linkServices';
import { MobileOnboardingService } from './components/nav/onboarding/mobileOnboardingService';
import { MobileNavService } from './components/nav/side/mobileNavService';
import { OffersService } from './components/offers/offersService';
import { StoredCards } from './components/payment/cards/storedCards';
import { EbtCardService } from './components/payment/ebt/ebtCardService';
import { ProductDetailsModal } from './components/product/details/productDetailsModal';
import { CollectionModal } from './components/product/layout/collectionModal';
import { ProductsService } from './components/product/record/productsService';
import { SearchSession } from './components/search/service/searchSession';
import { CatalogCategoriesService } from './components/shop/categories/catalogCategoriesService';
import { frameViews } from './frame';
import { KovraCommInterceptorService } from './platform/comm/kovraCommInterceptorService';
import { KovraCommService } from './platform/comm/kovraCommService';
import { MobileService } from './platform/device/mobileService';
import { Http } from './platform/http/http';
import { ModeOverrides } from './platform/links/modeOverrides';
import { UserOverridesService } from './platform/links/userOverridesService';
import { BarcodeScanner } from './platform/native/barcodeScanner';
import { RateApp } from './platform/native/native';
import { Offline } from './platform/offline/offline';
import { AnonymousIdService } from './platform/session/anonymousIdService';
import { Auth } from './platform/session/auth';
import { RedirectService } from './platform/session/redirectService';
import { userApi } from './platform/session/userApi';
import { LegacyStorage } from './platform/storage/legacyStorage';
import { SessionToken } from './platform/storage/sessionToken';
import { AppStorage } from './platform/storage/storage';
import { DunmoreIdpService } from './retailer/dunmoreIdpService';
import { TitleService } from './shared/display/titleService';
import { ImageURLService } from './shared/images/imageURLService';
import { ConfirmationModal } from './shared/modals/confirmationModal';
import { ErrorModalService } from './shared/modals/errorModalService';
import { ModalOptionsService } from './shared/modals/modalOptions';
import { Modals } from './shared/modals/modals';
import { RefocusService } from './shared/modals/refocusService';
import { createImageTransform } from './shared/util/imageTransform';
import { UtilService } from './shared/util/utilService';
import { ClientConfigService } from './shell/config/clientConfigService';
import { createLiveConfig, readStartConfig } from './shell/config/config';
import { Lang } from './shell/config/lang';
import { ErrorInspector } from './shell/errors/errorInspector';
import { Maintenance } from './shell/errors/maintenance';
import { getHistory } from './shell/history';
import { RootScope } from './shell/rootScope';
import { createRouter } from './shell/router';

/**
 * All services of the first load by name: a class, or a factory function. Factories must be declared with `function`:
 * arrow functions with a destructured parameter make the inferred types circular, which causes thousands of errors.
 */
export const services = {
  // Configuration, texts, routing
  /** For code that runs before the server's settings are known, such as routes. Other code reads `config`. */
  configConstants: readStartConfig,
  config: createLiveConfig,
  router: createRouter,
  getHistory,
  frameViews,
  clientConfigService: ClientConfigService,
  lang: Lang,
  maintenance: Maintenance,
  errorInspector: ErrorInspector,
  rootScope: RootScope,

  // Server, session, storage, phone
  userApi,
  storage: AppStorage,
  legacyStorage: LegacyStorage,
  sessionToken: SessionToken,
  http: Http,
  mobileService: MobileService,
  kovraCommInterceptorService: KovraCommInterceptorService,
  kovraCommService: KovraCommService,
  redirectService: RedirectService,
  anonymousIdService: AnonymousIdService,
  auth: Auth,
  barcodeScanner: BarcodeScanner,
  rateApp: RateApp,
  userOverridesService: UserOverridesService,
  modeOverrides: ModeOverrides,
  offline: Offline,

  // Dialogs, images, page
  transformImageUrl: createImageTransform,
  titleService: TitleService,
  imageURLService: ImageURLService,
  modals: Modals,
  refocusService: RefocusService,
  errorModalService: ErrorModalService,
  confirmationModal: ConfirmationModal,
  modalOptions: ModalOptionsService,
  utilService: UtilService,

  // Features, in the order of their folders
  addressList: AddressList,
  gigyaService: GigyaService,
  externalOAuth2IdpService: ExternalOAuth2IdpService,
  registrationService: RegistrationService,
  cartApi,
  defaultListApi,
  cartStoreService: cartStore,
  userListStoreService: inStoreListStore,
  cartService: CartService,
  shoppingListUtils: ShoppingListUtils,
  cartOverlayService: CartOverlayService,
  sideCartService: SideCartService,
  promoCodeService: PromoCodeService,
  rxUpSellService: RxUpSellService,
  placementsService: PlacementsService,
  collectionsService: CollectionsService,
  videoModalService: VideoModalService,
  headerFooterSyncService: HeaderFooterSyncService,
  compareCartService: CompareCartService,
  eComLightService: EComLightService,
  shoppingContextService: ShoppingContextService,
  reservationService: ReservationService,
  shoppingSelectorService: ShoppingSelectorService,
  storesService: StoresService,
  timeslotService: TimeslotService,
  tagsService: TagsService,
  list: SavedLists,
  shoppingListCache: ShoppingListCache,
  userService: UserService,
  loyaltyOnboardingService: LoyaltyOnboardingService,
  express: Express,
  importTlAccountService: ImportTlAccountService,
  trelliscoCustomerLinkModalService: TrelliscoCustomerLinkModalService,
  mobileNavService: MobileNavService,
  mobileOnboardingService: MobileOnboardingService,
  offersService: OffersService,
  ebtCardService: EbtCardService,
  storedCards: StoredCards,
  productsService: ProductsService,
  productDetailsModal: ProductDetailsModal,
  collectionModal: CollectionModal,
  searchSession: SearchSession,
  catalogCategoriesService: CatalogCategoriesService,

  // Analytics and error reporting
  analytics: Analytics,
  analyticsDispatcher: AnalyticsDispatcher,
  userAnalytics: UserAnalytics,
  canvas: Canvas,
  errorReporting: ErrorReporting,

  // Retailer
  dunmoreIdpService: DunmoreIdpService,
};
