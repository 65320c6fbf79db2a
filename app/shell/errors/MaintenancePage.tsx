/*
 * Tells the shopper that the shop is down or under maintenance, and offers a button that reloads
 * the page. The maintenance service decides which of two sets of texts appears, and its variant
 * also ends up in the CSS class.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { useDocumentTitle } from '../../shared/hooks/effects';
import { getImageUrl } from '../../shared/images/assets';
import { Button } from '../../shared/kit/Button';
import { useServices } from '../services';
import './MaintenancePage.css';
import { texts } from '../texts';

/** Full-screen page during maintenance. */
export const MaintenancePage = observer(function MaintenancePage() {
  const { maintenance, rootScope } = useServices();
  // Read on the first render and kept: a later change of the service's variant doesn't swap the
  // texts of an open page.
  const [variant] = useState(maintenance.variant);
  const { clientName, reload, siteDown, siteDownMessage, underMaintenance, underMaintenanceMessage } = texts;
  const isDown = variant === 'siteDown';
  useDocumentTitle(isDown ? 'siteDown' : 'underMaintenance');
  return (
    <div className={`view maintenance maintenance--${variant}`}>
      <div className="maintenance-notice">
        <img src={getImageUrl('images/header-logo.svg')} alt={clientName} />
        <h1>{isDown ? siteDown : underMaintenance}</h1>
        <p>{isDown ? siteDownMessage : underMaintenanceMessage}</p>
        <Button variant="outline" onClick={() => rootScope.reloadPage()}>
          {reload}
        </Button>
      </div>
    </div>
  );
});
