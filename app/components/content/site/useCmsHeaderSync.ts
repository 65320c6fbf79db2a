import { useEffect, useState } from 'react';
import { EventType } from '../../../platform/comm/eventType';
import { useServices } from '../../../shell/services';
import { getHeaderUrl } from './siteApi';

/**
 * Returns the markup of the web site's header for the new header, which is empty until it has been fetched. Must be
 * called in an `observer`.
 */
export function useCmsHeaderSync() {
  const services = useServices();
  const { enable, enableHeaderFooterSync } = services.config.dotComModule;
  const enabled = enable && enableHeaderFooterSync;
  const url = getHeaderUrl(services);
  const [html, setHtml] = useState('');

  useEffect(() => {
    if (!enabled) return;
    const { headerFooterSyncService, kovraCommService } = services;
    let isCurrent = true;
    headerFooterSyncService.fetchHeader(url).then(
      (root) => {
        if (!isCurrent) return;
        kovraCommService.send({ eventType: EventType.HEADERLOADED, payload: { root } });
        setHtml(root);
      },
      // The default header is shown instead.
      () => {},
    );
    return () => {
      isCurrent = false;
    };
  }, [enabled, url, services]);

  return html;
}
