import type { RawParams } from '@uirouter/react';
import { observer } from 'mobx-react-lite';
import { Button, ButtonLink } from '../../../shared/kit/Button';
import { StateLink } from '../../../shell/StateLink';
import { useServices } from '../../../shell/services';
import { FlyerPreview } from '../../content/flyer/FlyerPreview';
import type { FlyerData } from '../../content/flyer/flyerPreviewService';
import { FacetedSearchTagCrumbs } from '../../filters/faceted/FacetedSearchTagCrumbs';
import type { ShopNavItem } from '../../shop/states/shopTree';

export interface Breadcrumb {
  label: string;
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
  showSearchTabs?: boolean;
  initialSearchTerm?: string;
  isSpellCorrected?: boolean;
  searchSpellCorrectionDisabledSref?: { state: string; params?: RawParams };
}

/** The title of a page, and the way to it. */
export const PageHeader = observer(function PageHeader(props: PageHeaderProps) {
  const { label, breadcrumbs = [], button, link, flyerData, previewToken } = props;
  const { isMobile } = useServices().mobileService;
  return (
    <header className="page-header">
      {breadcrumbs.length > 0 && (
        <nav aria-label="breadcrumbs">
          {breadcrumbs.map((crumb) => (
            <span key={crumb.label}>
              {crumb.state ? (
                <StateLink to={crumb.state} params={crumb.params}>
                  {crumb.label}
                </StateLink>
              ) : (
                crumb.label
              )}{' '}
            </span>
          ))}
        </nav>
      )}
      <h1>{label}</h1>
      {!isMobile && <FacetedSearchTagCrumbs />}
      {!isMobile && <FlyerPreview flyerData={flyerData} previewToken={previewToken} />}
      {!isMobile && button && (
        <Button variant="outline" onClick={() => void button.onclick()}>
          {button.label}
        </Button>
      )}
      {!isMobile && link?.href && (
        <ButtonLink variant="outline" href={link.href} target={link.target}>
          {link.label}
        </ButtonLink>
      )}
    </header>
  );
});
