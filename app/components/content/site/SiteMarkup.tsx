import type { ComponentType } from 'react';
import { lazyComponent } from '../../../shell/lazyLoading';

export interface SiteMarkupProps {
  html: string;
  /** Given the root of its tree, once it stands in the page with the shop's own elements. */
  onLoaded?: (root: ParentNode) => void;
  /** Components for tags that this place draws in its own way. */
  customWidgets?: Record<string, ComponentType>;
}

/**
 * A header or footer of the retailer's web site: whole, with its styles, its forms and its scripts, and with the shop's
 * own elements live in it.
 */
export const SiteMarkup = lazyComponent<SiteMarkupProps>(async () => {
  const { MountedSiteMarkup } = await import('./MountedSiteMarkup');
  return (props) => <MountedSiteMarkup key={props.html} {...props} />;
});
