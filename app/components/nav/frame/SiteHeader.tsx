/*
 * Shows the markup that NavState has stored in dotComHeader and hands the loaded element to
 * headerFooterSyncService. While the markup is empty only the wrapper exists, and aria-busy tells
 * assistive technology whether a request is still running.
 */
import { observer } from 'mobx-react-lite';
import { useServices } from '../../../shell/services';
import { SiteMarkup } from '../../content/site/SiteMarkup';
import type { NavState } from './navState';
import '../../content/site/SiteHeader.css';

/** Renders the header of the retailer's web site. */
export const SiteHeader = observer(function SiteHeader({ nav }: { nav: NavState }) {
  const { headerFooterSyncService } = useServices();
  return (
    <div className="nav-site-header" aria-busy={nav.dotComHeaderIsLoading}>
      {nav.dotComHeader && (
        <SiteMarkup
          html={nav.dotComHeader}
          onLoaded={(element) => headerFooterSyncService.afterHeaderLoaded(element)}
        />
      )}
    </div>
  );
});
