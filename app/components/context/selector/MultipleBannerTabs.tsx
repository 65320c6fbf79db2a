/*
 * Builds one tab per configured banner, after a first tab for all stores. The caller holds the
 * selection and is told the key of a newly chosen tab.
 */
import { observer } from 'mobx-react-lite';
import { BannerImage } from '../../../shared/display/banners';
import { Tabs } from '../../../shared/kit/Tabs';
import type { ClientConfig } from '../../../shell/config/config';
import { texts } from './texts';

interface MultipleBannerTabsProps {
  tabsConfig: ClientConfig['multipleBanners'];
  /** Slug of the selected banner; empty for all stores. */
  currentValue: string;
  tabSelected: (slug: string) => void;
}

/** Tabs that filter stores by banner. */
export const MultipleBannerTabs = observer(function MultipleBannerTabs({
  tabsConfig,
  currentValue,
  tabSelected,
}: MultipleBannerTabsProps) {
  const all = { key: '', label: tabsConfig.allStores };
  // The slug serves as the tab's key, so tabSelected receives it without any mapping.
  const banners = tabsConfig.banners.map(({ bannerSlug, name }) => ({
    key: bannerSlug,
    label: (
      <>
        <BannerImage bannerSlug={bannerSlug} />
        {name}
      </>
    ),
  }));
  return <Tabs tabs={[all, ...banners]} value={currentValue} onChange={tabSelected} label={texts.whereToShop} />;
});
