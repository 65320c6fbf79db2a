import { observer } from 'mobx-react-lite';
import { useAnalyticsProps } from '../../../analytics/service/useAnalyticsProps';
import { Button, ButtonLink } from '../../../shared/kit/Button';
import { FontIcon } from '../../../shared/kit/Icon';
import { LoadingDots } from '../../../shared/kit/Loading';
import { StateLink } from '../../../shell/StateLink';
import { useServices } from '../../../shell/services';
import { FlyerPreview } from '../../content/flyer/FlyerPreview';
import { FacetedSearchTagCrumbs } from '../../filters/faceted/FacetedSearchTagCrumbs';
import type { PageHeaderProps } from './PageHeader';
import { SearchCorrections } from './SearchCorrections';
import { SearchTabs } from './SearchTabs';

const WITHOUT_TAG_CRUMBS = ['main.shop.offers', 'main.shop.coupons'];

export const DesktopPageHeader = observer(function DesktopPageHeader(props: PageHeaderProps & { isSearch: boolean }) {
  const { background, breadcrumbs = [], button, flyerData, isSearch, label, previewToken, showSearchTabs } = props;
  const { router } = useServices();
  const tabs = showSearchTabs && <SearchTabs />;
  return (
    <header
      className="page-header"
      data-border={(background && !props.noBackgroundBorder) || undefined}
      style={{ backgroundImage: background && `url(${JSON.stringify(background)})` }}
    >
      {isSearch && tabs}
      {breadcrumbs.length > 0 && <Breadcrumbs breadcrumbs={breadcrumbs} />}
      <div className="page-header-row">
        <div className="page-header-title">
          {label && <h1>{label}</h1>}
          {props.loading && <LoadingDots />}
          {!WITHOUT_TAG_CRUMBS.includes(router.globals.current.name ?? '') && <FacetedSearchTagCrumbs />}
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
      {isSearch ? <SearchCorrections {...props} /> : tabs}
    </header>
  );
});

function Breadcrumbs({ breadcrumbs }: Required<Pick<PageHeaderProps, 'breadcrumbs'>>) {
  const { lang } = useServices();
  const { click } = useAnalyticsProps();
  return (
    <nav aria-label={lang.aria.breadcrumbTrail}>
      <ol className="breadcrumbs">
        <li>
          <StateLink to="main.home" aria-label={lang.aria.goToHomepage} {...click('breadcrumbs home link', 'click')}>
            <FontIcon className="icon-home" />
          </StateLink>
        </li>
        {breadcrumbs.map(({ label, state, params }, index) => {
          const current = index === breadcrumbs.length - 1 ? 'page' : undefined;
          return (
            <li key={`${index} ${label}`}>
              <FontIcon className="icon-chevron-right" />
              {state ? (
                <StateLink
                  to={state}
                  params={{ ...params, page: null }}
                  aria-current={current}
                  {...click('breadcrumbs link', 'click')}
                >
                  {label}
                </StateLink>
              ) : (
                <span aria-current={current}>{label}</span>
              )}
            </li>
          );
        })}
      </ol>
    </nav>
  );
}

function HeaderLink({ flyerData, isSearch, link }: PageHeaderProps & { isSearch: boolean }) {
  const { analytics, config, router } = useServices();
  const href = link?.href || (link?.sref && router.stateService.href(link.sref));
  if (!link || !href) return null;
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
}
