import type { RawParams } from '@uirouter/react';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import type { ShopNavItem } from '../../../shared/records/shopTree';
import { useServices } from '../../../shell/services';
import type { FlyerData } from '../../content/flyer/flyerPreviewService';
import { DesktopPageHeader } from './DesktopPageHeader';
import { MobilePageHeader } from './MobilePageHeader';
import './PageHeader.css';

export interface Breadcrumb {
  label: string;
  /** Link target. Without it the breadcrumb is plain text. */
  state?: string;
  params?: RawParams;
}

export interface PageHeaderProps {
  label?: string;
  loading?: boolean;
  /** Image URL. */
  background?: string;
  breadcrumbs?: Breadcrumb[];
  button?: ShopNavItem['pageHeaderButton'];
  link?: ShopNavItem['pageHeaderLink'];
  /** The back button on phones returns to the previous page instead of the parent page. */
  previousPage?: boolean;
  hideMobileAnimation?: boolean;
  flyerData?: FlyerData;
  previewToken?: string | null;
  searchReformulationText?: string;
  /** Filter names, separated by ", ". */
  selectedFilters?: string;
  initialSearchTerm?: string;
  isSpellCorrected?: boolean;
  searchSpellCorrectionDisabledSref?: { state: string; params?: RawParams };
}

/** Props that `PageHeader` adds for the layouts. */
export interface PageHeaderLayoutProps extends PageHeaderProps {
  isSearch: boolean;
}

/** Page title with breadcrumbs and actions. */
export const PageHeader = observer(function PageHeader(props: PageHeaderProps) {
  const { config, mobileService, router } = useServices();
  const { isMobile } = mobileService;
  // Not reactive: the header must not change before the next page is rendered.
  const [isSearch] = useState(() => Boolean(router.stateService.includes('main.search')));
  const isShown = config.enablePageHeaderBackground[isMobile ? 'mobile' : 'desktop'];
  const header = { ...props, isSearch, background: isShown ? props.background : undefined };
  return isMobile ? <MobilePageHeader {...header} /> : <DesktopPageHeader {...header} />;
});
