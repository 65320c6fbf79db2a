import type { RawParams } from '@uirouter/react';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import type { ShopNavItem } from '../../../shared/records/shopTree';
import { useServices } from '../../../shell/services';
import type { FlyerData } from '../../content/flyer/flyerPreviewService';
import { SearchService } from '../../search/service/searchService';
import { DesktopPageHeader } from './DesktopPageHeader';
import { MobilePageHeader } from './MobilePageHeader';
import './PageHeader.css';

export interface Breadcrumb {
  label: string;
  /** Without one it is plain text. */
  state?: string;
  params?: RawParams;
  active?: boolean;
}

export interface PageHeaderProps {
  label?: string;
  loading?: boolean;
  /** Address of a picture. */
  background?: string;
  breadcrumbs?: Breadcrumb[];
  button?: ShopNavItem['pageHeaderButton'];
  link?: ShopNavItem['pageHeaderLink'];
  /** The phone's back button returns to the page before, not to the one above. */
  previousPage?: boolean;
  hideMobileAnimation?: boolean;
  flyerData?: FlyerData;
  previewToken?: string | null;
  noBackgroundBorder?: boolean;
  searchReformulationText?: string;
  /** Names, joined by ", ". */
  selectedFilters?: string;
  /** Those of a search show by themselves where there are several. */
  showSearchTabs?: boolean;
  initialSearchTerm?: string;
  isSpellCorrected?: boolean;
  searchSpellCorrectionDisabledSref?: { state: string; params?: RawParams };
}

/** The title of a page, the way to it, and what can be done with all of it. */
export const PageHeader = observer(function PageHeader(props: PageHeaderProps) {
  const { config, get, mobileService, router } = useServices();
  const searchService = get(SearchService);
  const { isMobile } = mobileService;
  // The page that is left keeps its header until the next one shows.
  const [isSearch] = useState(() => Boolean(router.stateService.includes('main.search')));
  const isShown = config.enablePageHeaderBackground[isMobile ? 'mobile' : 'desktop'];
  const header = {
    ...props,
    isSearch,
    background: isShown ? props.background : undefined,
    showSearchTabs: props.showSearchTabs ?? (isSearch && searchService.hasMultipleTypes()),
  };
  return isMobile ? <MobilePageHeader {...header} /> : <DesktopPageHeader {...header} />;
});
