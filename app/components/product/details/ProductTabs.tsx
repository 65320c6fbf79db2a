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
import { pageParams } from '../record/products';
import { UserReviews } from '../reviews/UserReviews';
import type { ShownProductProps } from './ProductDetails';
import { texts } from './texts';

type ProductTab = 'related' | 'ingredients' | 'instructions' | 'nutrition' | 'reviews' | 'warnings';

const EXTRAS = 'product-details-extras';
const SUGGESTIONS = 5;

/** The last one: a product's page may have another product in a window over it. */
const findExtras = () => [...document.querySelectorAll<HTMLElement>(`#${EXTRAS}`)].at(-1);

/** The tabs that the product has something for, in their order. */
function tabsOf(product: StoreProduct, isReduced: boolean, { config }: Services) {
  const { ingredients, instructions, nutritionInformation, relatedProducts, reviews, warning } = texts;
  const tabs: [key: ProductTab, label: string, isShown: unknown][] = [
    ['related', relatedProducts, !isReduced],
    ['ingredients', ingredients, product.ingredients],
    ['instructions', instructions, product.instructions],
    ['nutrition', nutritionInformation, product.nutrition],
    ['reviews', reviews, config.userReviews.enabled],
    ['warnings', warning, product.warnings],
  ];
  return tabs.flatMap(([key, label, isShown]) => (isShown ? { key, label } : []));
}

type OpenTabs = ReturnType<typeof useProductTabs>;

/** Which tab is open. The address may name one of the product whose page it is. */
export function useProductTabs({ product, isAddOn, isModal }: ShownProductProps) {
  const services = useServices();
  const { eComLightService, mobileService, router, utilService } = services;
  const tabs = tabsOf(product, eComLightService.inEComLightMode || isAddOn, services);
  const asked = isModal ? undefined : tabs.find(({ key }) => key === router.globals.params.tab)?.key;
  // Reviews and warnings alone don't open by themselves.
  const first = tabs[0] && !['reviews', 'warnings'].includes(tabs[0].key) ? tabs[0].key : undefined;
  const [tab, activateTab] = useState(asked ?? first);

  /** On the next turn, when the tab shows. Not on iOS, where the keyboard would come up. */
  const focusPanel = () =>
    void setTimeout(() => {
      const panel = findExtras()?.querySelector<HTMLElement>('[role="tabpanel"] > div');
      if (!mobileService.isIOS()) panel?.focus({ preventScroll: true });
    });
  const scrollToTabs = () => utilService.scrollIntoView(findExtras());
  const start = useEffectEvent(() => {
    if (!asked) return;
    setTimeout(scrollToTabs);
    if (asked !== 'related') focusPanel();
  });
  useEffect(() => start(), []);

  function openAndScrollToTab(key: ProductTab) {
    activateTab(key);
    scrollToTabs();
    focusPanel();
  }
  return { tabs, tab, activateTab, openAndScrollToTab, focusPanel };
}

/** What there is to read about the product, and what goes with it. */
export const ProductTabs = observer(function ProductTabs({ open, ...props }: ShownProductProps & { open: OpenTabs }) {
  const { product } = props;
  const { tabs, tab, activateTab, focusPanel } = open;
  const { analytics, config } = useServices();
  const hasReviews = tab === 'reviews';
  const [hadReviews, setHadReviews] = useState(hasReviews);
  if (hasReviews && !hadReviews) setHadReviews(true);
  if (!tab) return null;

  /** Whoever presses a tab wants to read it. The arrow keys only look through the tabs. */
  function press({ target }: MouseEvent<HTMLElement>) {
    const button = (target as Element).closest('[role="tab"]');
    const pressed = tabs[[...(button?.parentElement?.children ?? [])].indexOf(button as Element)]?.key;
    if (!pressed) return;
    analytics.logEvent(`product details ${pressed === 'related' ? 'related products' : pressed} tab`, 'click');
    if (pressed !== 'related' || pressed === tab) focusPanel();
  }

  return (
    // biome-ignore lint/a11y: it only hears of the tabs that are pressed inside
    <section id={EXTRAS} className="product-view-extras" onClick={press}>
      <Tabs tabs={tabs} value={tab} onChange={activateTab} label={plainText(product.name)}>
        <div tabIndex={-1}>
          {!hasReviews && <Panel {...props} tab={tab} />}
          {/* Who looks something up in another tab finds the review that he is writing. */}
          {hadReviews && (
            <Activity mode={hasReviews ? 'visible' : 'hidden'}>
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

function Panel({ tab, ...props }: ShownProductProps & { tab: Exclude<ProductTab, 'reviews'> }) {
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

  const { value: related, failure } = useFetched(product.id, () => productsService.getRelated(product.id, SUGGESTIONS));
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

const ProductReviews = observer(function ProductReviews({ product, placement, isModal }: ShownProductProps) {
  const { router } = useServices();
  const openPage = () =>
    void router.stateService.go('main.product', { ...pageParams(product, placement), tab: 'reviews' });
  return (
    <UserReviews
      entityId={product.id}
      entityExtId={product.ext_id}
      showPaging={!isModal}
      onShowAllClick={isModal ? openPage : undefined}
    />
  );
});
