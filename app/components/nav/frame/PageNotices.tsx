import { observer } from 'mobx-react-lite';
import { useServices } from '../../../shell/services';
import { LoggedInAsBanner } from './LoggedInAsBanner';
import { texts } from './texts';
import './PageNotes.css';

/** What holds on every page, also where there is no header: whose account it is, and that the connection is gone. */
export const PageNotices = () => (
  <>
    <LoggedInAsBanner />
    <OfflineNotice />
  </>
);

const OfflineNotice = observer(function OfflineNotice() {
  const { offline } = useServices();
  return (
    <div role="status" className="page-note page-note-connection">
      {offline.keepsPage && !offline.isOfflinePageShown && texts.offlineMode}
    </div>
  );
});
