/*
 * Lets the shopper pick a banner after a search has found which ones deliver to the address. The
 * stage takes the available slugs and the picked banner from the search object and hands them to
 * the list, which keeps no selection of its own. Picking an available banner goes back to the
 * search, while the button on an unavailable one leads to the choice of shopping mode.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { BannerImage } from '../../../shared/display/banners';
import { Button } from '../../../shared/kit/Button';
import type { StoreBanner } from '../../../shell/config/builtin/shopping';
import { useServices } from '../../../shell/services';
import './StoreStage.css';
import { StageAlert } from './StageMessage';
import type { StageProps } from './selectorFrame';
import type { StoreSearch } from './storeSearch';
import { texts } from './texts';

/** Stage for addresses that several banners deliver to. */
export const BannerChooser = observer(function BannerChooser({ frame, search }: StageProps & { search: StoreSearch }) {
  const { config, lang } = useServices();
  // Compared with 0 below, because React would print a bare 0 as text.
  const bannerCount = search.availableBannerSlugs.length;
  return (
    <section className="banner-chooser" aria-busy={search.loading}>
      <h2>{texts.whereToShop}</h2>
      {bannerCount > 0 && <p>{lang.templateAsString(texts.availableBannerCountMessage, { bannerCount })}</p>}
      <StageAlert frame={frame} />
      <BannerSelector
        banners={config.multipleBanners.banners}
        availableBannerSlugs={search.availableBannerSlugs}
        selected={search.pickedBanner}
        onSelect={(slug) => void search.bannerSelectedFromBannerList(slug)}
        onShopAnotherWay={() => frame.setShoppingSelectorStage('shoppingContext')}
      />
    </section>
  );
});

interface BannerSelectorProps {
  banners: readonly StoreBanner[];
  availableBannerSlugs: readonly string[];
  hideUnavailableBanners?: boolean;
  /** Slug of the selected banner. */
  selected?: string;
  onSelect: (slug: string) => void;
  /** Called from banners that don't deliver to the address. */
  onShopAnotherWay?: () => void;
}

/** List of the retailer's banners with a button for each. */
export const BannerSelector = observer(function BannerSelector(props: BannerSelectorProps) {
  const { availableBannerSlugs, hideUnavailableBanners, selected, onSelect, onShopAnotherWay } = props;
  const { deliveryUnavailableAtZip, select, shopAnotherWay } = texts;
  // Evaluated on each render, so a row's button and its note follow the current search result.
  const isAvailable = ({ bannerSlug }: StoreBanner) => availableBannerSlugs.includes(bannerSlug);
  // The rows are settled once, on mount: a later change of the slugs swaps a row's button but adds
  // or removes no row. With hideUnavailableBanners, banners a and b and the slug b, only b is
  // listed; without it both are.
  const [banners] = useState(() => props.banners.filter((banner) => !hideUnavailableBanners || isAvailable(banner)));
  return (
    <ul className="banner-selector">
      {banners.map((banner) => (
        <li key={banner.bannerSlug} data-selected={banner.bannerSlug === selected || undefined}>
          <BannerImage bannerSlug={banner.bannerSlug} />
          <span>
            <b>{banner.name}</b>
            {!isAvailable(banner) && <small>{deliveryUnavailableAtZip}</small>}
          </span>
          {isAvailable(banner) ? (
            <Button onClick={() => onSelect(banner.bannerSlug)}>{select}</Button>
          ) : (
            <Button variant="outline" onClick={onShopAnotherWay}>
              {shopAnotherWay}
            </Button>
          )}
        </li>
      ))}
    </ul>
  );
});
