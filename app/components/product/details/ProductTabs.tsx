/*
 * Shows the additional content of a product in tabs: related products, texts, nutrition and
 * reviews. `useProductTabs` decides which tabs exist and which is active, and `ProductTabs`
 * receives that state as a prop, so the component that calls the hook can also open a tab from
 * elsewhere on the page. `Panel` renders the active tab, except for reviews, which stay mounted
 * once opened. Scrolling and focusing look up the tabs in the document by their id, so they work
 * only once the section is rendered.
 */
import { observer } from 'mobx-react-lite';
import { Activity, type MouseEvent, useEffect, useEffectEvent, useState } from 'react';
import { useFetched } from '../../../shared/hooks/useFetched';
import { Carousel, CarouselCell } from '../../../shared/kit/Carousel';
import { LoadingDots } from '../../../shared/kit/Loading';
import { Tabs } from '../../../shared/kit/Tabs';
import { Markup } from '../../../shared/markup/Markup';
import { plainText } from '../../../shared/markup/plainText';
import type { StoreProduct } from '../../../shared/records/product';
import { type Services, useServices } from '../../../shell/services';
import { useAnalyticScope } from '../../shop/content/useAnalyticScope';
import { ProductCell } from '../cell/ProductCell';
import { Nutrition, type NutritionField } from '../nutrition/Nutrition';
import { getProductPageParams } from '../record/products';
import { UserReviews } from '../reviews/UserReviews';
import type { LoadedProductProps } from './ProductDetails';
import { texts } from './texts';

type ProductTab = 'related' | 'ingredients' | 'instructions' | 'nutrition' | 'reviews' | 'warnings';

const TABS_ID = 'product-details-extras';
/**
 * Upper bound passed to the related products request.
 */
const MAX_RELATED = 5;

/** Returns the last match: a dialog with another product may be open over the product page. */
const findTabsElement = () => [...document.querySelectorAll<HTMLElement>(`#${TABS_ID}`)].at(-1);

/** Returns the tabs for which the product has content. */
function getTabs(product: StoreProduct, hidesRelated: boolean, { config }: Services) {
  const { ingredients, instructions, nutritionInformation, relatedProducts, reviews, warning } = texts;
  // The order here is the order on screen, and the first shown entry is the default tab. `isShown`
  // is only tested for truth, so an empty text hides its tab just as a missing one does.
  const tabs: [key: ProductTab, label: string, isShown: unknown][] = [
    ['related', relatedProducts, !hidesRelated],
    ['ingredients', ingredients, product.ingredients],
    ['instructions', instructions, product.instructions],
    ['nutrition', nutritionInformation, product.nutrition],
    ['reviews', reviews, config.userReviews.enabled],
    ['warnings', warning, product.warnings],
  ];
  // Filters and maps in one step: an empty array adds nothing to the result. A product with only
  // ingredients, in a store without reviews, gives `related` and `ingredients`, or `ingredients`
  // alone when related products are hidden.
  return tabs.flatMap(([key, label, isShown]) => (isShown ? { key, label } : []));
}

type TabState = ReturnType<typeof useProductTabs>;

/** State of the tabs. On the product page the URL parameter `tab` selects the initial one. */
export function useProductTabs({ product, isAddOn, isModal }: LoadedProductProps) {
  const services = useServices();
  const { eComLightService, mobileService, router, utilService } = services;
  // Related products are left out in the light mode and for add-ons.
  const tabs = getTabs(product, eComLightService.inEComLightMode || isAddOn, services);
  // Looked up among the shown tabs, so an unknown name or a tab without content counts as no
  // request. In a dialog the parameter is ignored, because the URL belongs to the page underneath.
  const requestedTab = isModal ? undefined : tabs.find(({ key }) => key === router.globals.params.tab)?.key;
  // The requested tab is only the initial value; a later change of the URL parameter does not
  // switch tabs while the component stays mounted.
  const [selectedTab, activateTab] = useState(requestedTab);
  // Checked against the current tabs on each render. If the selected tab is gone, for example
  // after the product changed, the first one takes over. The result is `undefined` only when there
  // are no tabs.
  const tab = tabs.find(({ key }) => key === selectedTab)?.key ?? tabs[0]?.key;

  /** Waits until the panel is rendered. Not on iOS, where the focus would open the on-screen keyboard. */
  const focusPanel = () =>
    void setTimeout(() => {
      // Matches the wrapper with `tabIndex={-1}` that `ProductTabs` puts directly into the panel.
      // Another element between them would break the selector, and the focus would silently stay
      // where it was.
      const panel = findTabsElement()?.querySelector<HTMLElement>('[role="tabpanel"] > div');
      if (!mobileService.isIOS()) panel?.focus({ preventScroll: true });
    });
  const scrollToTabs = () => utilService.scrollIntoView(findTabsElement());
  // As an effect event it reads current values without becoming a dependency, so the effect below
  // can run on mount only.
  const showRequestedTab = useEffectEvent(() => {
    if (!requestedTab) return;
    setTimeout(scrollToTabs);
    // Related products are scrolled into view but do not take the focus.
    if (requestedTab !== 'related') focusPanel();
  });
  useEffect(() => showRequestedTab(), []);

  // The panel of the new tab is rendered after this function returns, so the focus is deferred
  // while the scrolling starts at once. `preventScroll` in `focusPanel` keeps the focus from
  // moving the page a second time.
  function openAndScrollToTab(key: ProductTab) {
    activateTab(key);
    scrollToTabs();
    focusPanel();
  }
  return { tabs, tab, activateTab, openAndScrollToTab, focusPanel };
}

export const ProductTabs = observer(function ProductTabs({
  tabState,
  ...props
}: LoadedProductProps & { tabState: TabState }) {
  const { product } = props;
  const { tabs, tab, activateTab, focusPanel } = tabState;
  const { analytics, config } = useServices();
  const areReviewsOpen = tab === 'reviews';
  const [wereReviewsOpened, setReviewsOpened] = useState(areReviewsOpen);
  // Setting state during rendering makes React render again at once, before the children. The
  // guard is required: without it each render would trigger another. The flag never goes back to
  // false, which is what keeps the reviews mounted.
  if (areReviewsOpen && !wereReviewsOpened) setReviewsOpened(true);
  // Has to stay below the hooks, because React needs the same hooks in every render.
  if (!tab) return null;

  /** Moves the focus to the panel. Only after a click: the arrow keys keep the focus on the tabs. */
  function handleClick({ target }: MouseEvent<HTMLElement>) {
    // The click may land on an element inside the tab, so the enclosing tab is searched for.
    const button = (target as Element).closest('[role="tab"]');
    // Finds the tab by its position among its siblings, which relies on `Tabs` rendering the
    // buttons side by side in the order of `tabs`. A click elsewhere in the section finds no
    // button; the index is then -1, the key `undefined`, and the handler stops.
    const clickedTab = tabs[[...(button?.parentElement?.children ?? [])].indexOf(button as Element)]?.key;
    if (!clickedTab) return;
    analytics.logEvent(`product details ${clickedTab === 'related' ? 'related products' : clickedTab} tab`, 'click');
    // `tab` is still the value from before the click. A first click on the related tab therefore
    // leaves the focus on the tab, and a second click moves it to the panel.
    if (clickedTab !== 'related' || clickedTab === tab) focusPanel();
  }

  return (
    // biome-ignore lint/a11y: handles clicks that bubble from the tabs
    <section id={TABS_ID} className="product-view-extras" onClick={handleClick}>
      <Tabs tabs={tabs} value={tab} onChange={activateTab} label={plainText(product.name)}>
        <div tabIndex={-1}>
          {!areReviewsOpen && <Panel {...props} tab={tab} />}
          {/* Stays mounted, so that a started review survives a change of tab. */}
          {wereReviewsOpened && (
            <Activity mode={areReviewsOpen ? 'visible' : 'hidden'}>
              <ProductReviews {...props} />
            </Activity>
          )}
        </div>
      </Tabs>
      {config.enableProductDetailsDisclaimer && (
        <p className="product-view-disclaimer">{texts.productDetailsDisclaimerText}</p>
      )}
    </section>
  );
});

/**
 * The default case covers ingredients, instructions and warnings, whose keys are also the names of
 * the product fields. A new tab whose key is not such a field needs a case of its own.
 */
function Panel({ tab, ...props }: LoadedProductProps & { tab: Exclude<ProductTab, 'reviews'> }) {
  const { product } = props;
  switch (tab) {
    case 'related':
      return <RelatedProducts product={product} />;
    case 'nutrition':
      return <ProductNutrition product={product} />;
    default:
      return (
        <div className="product-view-text">
          <Markup html={product[tab]} />
        </div>
      );
  }
}

const RelatedProducts = observer(function RelatedProducts({ product }: { product: StoreProduct }) {
  const { config, lang, productsService } = useServices();
  const scope = useAnalyticScope();
  const { noRelatedProducts, relatedProducts } = texts;

  // Requested from here, so nothing is loaded before the related tab is shown. The product id is
  // the key of the request.
  const { value: related, failure } = useFetched(product.id, () => productsService.getRelated(product.id, MAX_RELATED));
  // Three outcomes follow in this order: a failure leaves the panel empty, a missing value means
  // that loading is in progress, and an empty list gets a text. Testing for the value first would
  // show a failed request as loading.
  if (failure) return null;
  if (!related) return <LoadingDots />;
  if (!related.length) return <p>{noRelatedProducts}</p>;
  return (
    <div data-analytic-scope={scope}>
      <Carousel name={relatedProducts}>
        {related.map((one, index) => (
          <CarouselCell key={one.id}>
            <fieldset
              aria-label={lang.templateAsString(texts.aria.productItem, { number: index + 1, count: related.length })}
            >
              <ProductCell
                product={one}
                productDetailsModalLink
                location={config.analyticsSourceKeys.productDetailsRelated}
                index={index}
              />
            </fieldset>
          </CarouselCell>
        ))}
      </Carousel>
    </div>
  );
});

const ProductNutrition = observer(function ProductNutrition({ product: { nutrition } }: { product: StoreProduct }) {
  const { lang } = useServices();
  const { nutritionDisclaimer, servingPerContainer, servingSize } = texts;
  // The tab appears for any `nutrition` object, so its `data` may still be missing. The defaults
  // then leave the amounts undefined and `fields` an empty list.
  const { amount, per_container, fields = [], secondary_fields } = nutrition?.data ?? {};
  return (
    <Nutrition
      amount={amount && lang.templateAsString(servingSize, { amount })}
      perContainer={per_container && lang.templateAsString(servingPerContainer, { amount: per_container })}
      fields={fields as NutritionField[]}
      secondaryFields={secondary_fields as NutritionField[] | undefined}
      nutritionDisclaimer={nutritionDisclaimer}
    />
  );
});

const ProductReviews = observer(function ProductReviews({ product, placement, isModal }: LoadedProductProps) {
  const { router } = useServices();
  // Leads from the dialog to the reviews on the product page. `useProductTabs` reads the `tab`
  // parameter there and opens and scrolls to that tab.
  const openPage = () =>
    void router.stateService.go('main.product', { ...getProductPageParams(product, placement), tab: 'reviews' });
  // The dialog has no paging and offers the link to the page instead; on the page it is the other
  // way round.
  return (
    <UserReviews
      entityId={product.id}
      entityExtId={product.ext_id}
      showPaging={!isModal}
      onShowAllClick={isModal ? openPage : undefined}
    />
  );
});
