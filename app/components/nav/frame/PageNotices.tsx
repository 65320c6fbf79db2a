import { observer } from 'mobx-react-lite';
import { useServices } from '../../../shell/services';
import { LoggedInAsBanner } from './LoggedInAsBanner';
import { texts } from './texts';
import './PageNotices.css';

/** Notices for all pages, including those without a header: a session of another account, and offline mode. */
export const PageNotices = () => (
  <>
    <LoggedInAsBanner />
    <OfflineNotice />
  </>
);

const OfflineNotice = observer(function OfflineNotice() {
  const { offline } = useServices();
  const isShown = offline.keepsPage && !offline.isOfflinePageShown;
  return (
    <div role="status" className="page-note page-note-connection" data-shown={isShown || undefined}>
      {isShown && texts.offlineMode}
    </div>
  );
});
