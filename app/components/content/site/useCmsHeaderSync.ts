import { useEffect, useState } from 'react';
import { EventType } from '../../../platform/comm/eventType';
import { useServices } from '../../../shell/services';
import { getHeaderUrl } from './siteApi';

interface CmsHeader {
  html: string;
  error?: unknown;
  loading: boolean;
}

/**
 * Fetches the web site's header for the new header. With an `error` the default header is shown. Must be called in an
 * `observer`.
 */
export function useCmsHeaderSync() {
  const services = useServices();
  const { enable, enableHeaderFooterSync } = services.config.dotComModule;
  const enabled = enable && enableHeaderFooterSync;
  const url = getHeaderUrl(services);
  const [header, setHeader] = useState<CmsHeader>({ html: '', loading: enabled });

  useEffect(() => {
    if (!enabled) return;
    const { headerFooterSyncService, kovraCommService } = services;
    let isCurrent = true;
    setHeader(({ html }) => ({ html, loading: true }));
    headerFooterSyncService.fetchHeader(url).then(
      (html) => {
        if (!isCurrent) return;
        kovraCommService.send({ eventType: EventType.HEADERLOADED, payload: { root: html } });
        setHeader({ html, loading: false });
      },
      (failure) => {
        const error = url ? failure : new Error('CMS Header configuration error: missing sync URL');
        if (isCurrent) setHeader({ html: '', error, loading: false });
      },
    );
    return () => {
      isCurrent = false;
    };
  }, [enabled, url, services]);

  return { enabled, ...header };
}
