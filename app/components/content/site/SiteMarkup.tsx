import type { ComponentType } from 'react';
import { lazyComponent } from '../../../shell/lazyLoading';

export interface SiteMarkupProps {
  html: string;
  /** Called with the root node once markup and widgets are rendered. */
  onLoaded?: (root: ParentNode) => void;
  /** Additional or replaced widgets, by tag name. */
  customWidgets?: Record<string, ComponentType>;
}

/**
 * A header or footer of the retailer's web site, with its styles, forms and scripts. Tags of the shop's widgets are
 * rendered as components.
 */
export const SiteMarkup = lazyComponent<SiteMarkupProps>(async () => {
  const { MountedSiteMarkup } = await import('./MountedSiteMarkup');
  return (props) => <MountedSiteMarkup key={props.html} {...props} />;
});
