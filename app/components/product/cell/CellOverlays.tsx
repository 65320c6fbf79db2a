/*
 * Listens for productAdded events and, if a roll at mount allowed it, loads one suggestion for the
 * cell's product. A product with an unclipped coupon gets that coupon, another one gets a related
 * product. The loaded record is held in state, and closing the overlay clears it.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useEffectEvent, useState } from 'react';
import type { Offer } from '../../../shared/records/offer';
import type { StoreProduct } from '../../../shared/records/product';
import { useServices } from '../../../shell/services';
import { RelatedCoupon } from '../../offers/clip/RelatedCoupon';
import { getUnclippedCoupons, rollOverlayChance } from '../record/cellHelpers';
import { RelatedProduct } from '../related/RelatedProduct';
import { CellOverlay } from './CellOverlay';
import { texts } from './texts';

/** Shows a coupon for the product, or a related product, after it was added to the cart. */
export const CellOverlays = observer(function CellOverlays({ product }: { product: StoreProduct }) {
  const { config, offersService, productsService, rootScope, router } = useServices();
  const [coupon] = getUnclippedCoupons(product.offers);
  const { productCellCouponChance, productCellRecoChance } = config;
  // The lazy initializer rolls once per mount, so re-renders don't change the outcome.
  const [isOverlayEnabled] = useState(() =>
    rollOverlayChance(Boolean(coupon), productCellCouponChance, productCellRecoChance),
  );
  const [featuredCoupon, setCoupon] = useState<Offer>();
  const [recoProduct, setProduct] = useState<StoreProduct>();

  // As an effect event it reads the current coupon and product, although the subscription below
  // isn't renewed when they change.
  const showSuggestion = useEffectEvent(async (added?: StoreProduct) => {
    if (!isOverlayEnabled || added?.id !== product.id) return;
    if (coupon) {
      if (router.globals.current.name === 'main.offers.details') return;
      const data = await offersService.getOfferData(coupon.id);
      setCoupon(data?.offer);
    } else {
      const [related] = await productsService.getRelated(added.id, 1);
      setProduct(related);
    }
  });
  useEffect(() => rootScope.on('productAdded', (added) => void showSuggestion(added).catch(() => {})), [rootScope]);

  // The branch follows the current coupon, not the loaded data: a loaded featuredCoupon disappears
  // once getUnclippedCoupons returns none.
  if (coupon)
    return (
      featuredCoupon && (
        <CellOverlay onClose={() => setCoupon(undefined)}>
          <strong aria-hidden>{texts.relatedCoupons}</strong>
          <RelatedCoupon coupon={featuredCoupon} />
        </CellOverlay>
      )
    );
  return (
    recoProduct && (
      <CellOverlay onClose={() => setProduct(undefined)}>
        <strong>{texts.goesWellWith}</strong>
        <RelatedProduct
          product={recoProduct}
          location={config.analyticsSourceKeys.productCellRelated}
          condensedLayout
        />
      </CellOverlay>
    )
  );
});
