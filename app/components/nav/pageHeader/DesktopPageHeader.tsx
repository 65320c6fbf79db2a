/*
 * Lays out the page header for desktops: breadcrumbs, the title with filter tags, and the actions
 * on the right of the markup order. Search pages additionally get result tabs, if there are
 * several result types, and spelling corrections. `HeaderLink` receives the same props and works
 * out its own target, so it can render nothing without affecting the rest.
 */
import { observer } from 'mobx-react-lite';
import { Button, ButtonLink } from '../../../shared/kit/Button';
import { LoadingDots } from '../../../shared/kit/Loading';
import { useServices } from '../../../shell/services';
import { FlyerPreview } from '../../content/flyer/FlyerPreview';
import { FacetedSearchTagCrumbs } from '../../filters/faceted/FacetedSearchTagCrumbs';
import { SearchService } from '../../search/service/searchService';
import { Breadcrumbs } from './Breadcrumbs';
import type { PageHeaderLayoutProps } from './PageHeader';
import { SearchCorrections } from './SearchCorrections';
import { SearchTabs } from './SearchTabs';

/**
 * Compared with the full name of the current state, so child states of these pages still show the
 * tags.
 */
const STATES_WITHOUT_TAGS = ['main.shop.offers', 'main.shop.coupons'];

export const DesktopPageHeader = observer(function DesktopPageHeader(props: PageHeaderLayoutProps) {
  const { background, breadcrumbs = [], button, flyerData, isSearch, label, previewToken } = props;
  const { get, router } = useServices();
  // Builds new crumbs instead of changing the props. The null clears the page number: a crumb with
  // `category_id: 5, page: 3` links to `/shop/categories/5`.
  const crumbs = breadcrumbs.map((crumb) => ({ ...crumb, params: { ...crumb.params, page: null } }));
  // `JSON.stringify` puts the image URL in quotes, so that spaces or parentheses in it don't end
  // the CSS `url()` early.
  return (
    <header
      className="page-header"
      data-border={Boolean(background) || undefined}
      style={{ backgroundImage: background && `url(${JSON.stringify(background)})` }}
    >
      {isSearch && get(SearchService).hasMultipleTypes() && <SearchTabs />}
      {crumbs.length > 0 && <Breadcrumbs crumbs={crumbs} />}
      <div className="page-header-row">
        <div className="page-header-title">
          {label && <h1>{label}</h1>}
          {props.loading && <LoadingDots />}
          {!STATES_WITHOUT_TAGS.includes(router.globals.current.name ?? '') && <FacetedSearchTagCrumbs />}
        </div>
        <div className="page-header-actions">
          <FlyerPreview flyerData={flyerData} previewToken={previewToken} />
          {button && (
            <Button id="kovra-loyalty-add-promo-code" variant="outline" onClick={() => void button.onclick()}>
              {button.label}
            </Button>
          )}
          <HeaderLink {...props} />
        </div>
      </div>
      {isSearch && <SearchCorrections {...props} />}
    </header>
  );
});

const HeaderLink = observer(function HeaderLink({ flyerData, isSearch, link }: PageHeaderLayoutProps) {
  const { analytics, config, router } = useServices();
  // A direct `href` wins over a state name; an empty one falls through to `sref`. If neither
  // yields an address, the link is left out.
  const href = link?.href || (link?.sref && router.stateService.href(link.sref));
  if (!link || !href) return null;
  // `rel` is set only together with a target. The download icon needs flyer data, and is left out
  // on search pages or when the configuration hides it.
  return (
    <ButtonLink
      variant="outline"
      href={href}
      target={link.target}
      rel={link.target && 'noopener noreferrer'}
      iconBefore={flyerData && !config.hideFlyerButtonIcon && !isSearch ? 'icon-download' : undefined}
      onClick={() => link.eventName && analytics.logEvent(link.eventName, 'click')}
    >
      {link.label}
    </ButtonLink>
  );
});
