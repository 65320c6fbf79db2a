/*
 * Splits the cart with `splitCartByType` and renders a section for each entry, with logo, name,
 * total and any message about the order minimum. The items arrive already sorted into categories,
 * which become the item groups below the header. A section without a banner falls back to the
 * header logo and the client's name.
 */
import { observer } from 'mobx-react-lite';
import { getImageUrl } from '../../../shared/images/assets';
import { formatCurrency } from '../../../shared/kit/currency';
import { Markup } from '../../../shared/markup/Markup';
import { useServices } from '../../../shell/services';
import type { CartReview } from '../core/cartReview';
import { splitCartByType } from '../core/cartSections';
import { createItemGroup, ItemGroups } from './ItemGroups';
import { texts } from './texts';

/** Groups a cart with several stores by store, each with its total and order minimum. */
export const StoreSections = observer(function StoreSections({ review }: { review: CartReview }) {
  const services = useServices();
  const { cartService, config, utilService } = services;
  // Computed anew at each render and not stored. As an observer, the component renders again when
  // observable data read here changes.
  const sections = splitCartByType(services, cartService.cart, config.multipleBanners.banners);
  return Object.entries(sections).map(([type, { banner, cartMinMsg, categorizedItems, product_total }]) => (
    <section key={type} className="side-cart-store">
      <header>
        <img
          src={
            (banner && utilService.getLogoFromBannerSlug(banner.bannerSlug)) ?? getImageUrl('images/header-logo.svg')
          }
          alt=""
          height="32"
        />
        <h3>{banner?.name ?? texts.clientName}</h3>
        <strong>{formatCurrency(product_total)}</strong>
        {cartMinMsg && (
          <p>
            <Markup html={cartMinMsg} />
          </p>
        )}
      </header>
      <ItemGroups
        groups={Object.entries(categorizedItems).map(([name, items]) => createItemGroup(name, items))}
        review={review}
        heading="h4"
      />
    </section>
  ));
});
