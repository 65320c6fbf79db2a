/*
 * Stacks the mobile bar, the search field and a backdrop, all driven by one `bar` state from
 * `useMobileBar`. Focusing the field turns searching on, and leaving it or tapping the backdrop
 * turns it off. The site's own header can replace the default bar, but the search field below it
 * stays under the control of the same state.
 */
import { observer } from 'mobx-react-lite';
import { useServices } from '../../../shell/services';
import { ModifyOrderBanner } from '../../checkout/modify/ModifyOrderBanner';
import { HeaderHtml } from '../../content/site/HeaderHtml';
import { useCmsHeaderSync } from '../../content/site/useCmsHeaderSync';
import { SearchBar } from '../../search/headerBar/SearchBar';
import { isSiteHeaderShown } from '../frame/isSiteHeaderShown';
import { useMobileBar } from '../mobile/useMobileBar';
import { useMobileColors } from './headerColors';
import { PlatformHeaderMobile } from './PlatformHeaderMobile';

/** A sticky bar with the search below, which is hidden while the page is scrolled down. */
export const HeaderMobile = observer(function HeaderMobile() {
  const services = useServices();
  // `header` must be attached to the outer element, since the hook that owns the bar state also
  // hands out this ref.
  const { bar, header } = useMobileBar<HTMLDivElement>();
  const siteHeader = useCmsHeaderSync();
  // Both the blur and a tap on the backdrop end up here, possibly for the same tap. The check
  // keeps a later call from reaching `focusSearch` once searching is off.
  const stopSearching = () => bar.searching && bar.focusSearch();
  return (
    <div ref={header} className={bar.searching ? 'mobile-nav searching' : 'mobile-nav'} style={useMobileColors()}>
      <ModifyOrderBanner />
      {isSiteHeaderShown(services) ? <HeaderHtml html={siteHeader} /> : <PlatformHeaderMobile bar={bar} />}
      {bar.showSearchBar && (
        <div id="mobile-search-bar" className="mobile-search-bar" data-hidden={bar.hideSearch || undefined}>
          <SearchBar
            size="large"
            focused={bar.searching}
            onFocus={() => bar.setSearchingTo(true)}
            onBlur={stopSearching}
          />
        </div>
      )}
      <div
        className="mobile-nav-backdrop"
        data-visible={bar.searching || undefined}
        aria-hidden="true"
        onClick={stopSearching}
      />
    </div>
  );
});
