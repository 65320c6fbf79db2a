import type { ReactNode } from 'react';
import { themeTokens } from '../../../shared/kit/themeTokens';
import { useServices } from '../../../shell/services';

/** What speaks of the membership has its maker's colours, unless the retailer wants his own. */
export function MembershipLook({ children }: { children: ReactNode }) {
  const { enableRetailerTheme, theme } = useServices().config.tlExpress;
  if (enableRetailerTheme) return children;
  return <div style={{ display: 'contents', ...themeTokens({ tesselTheme: theme }) }}>{children}</div>;
}
