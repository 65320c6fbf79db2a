/** The header of the retailer's web site, for the newer header. */
export interface CmsHeaderSync {
  enabled: boolean;
  loading: boolean;
  error?: unknown;
  html: string;
}

/** The web site gives none. */
export const useCmsHeaderSync = (): CmsHeaderSync => ({ enabled: false, loading: false, html: '' });
