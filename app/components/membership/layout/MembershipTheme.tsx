/*
 * Wraps the children in a div whose inline style carries theme tokens built from the membership
 * settings, or returns them without a wrapper if the retailer's theme is enabled.
 */
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { themeTokens } from '../../../shared/kit/themeTokens';
import { useServices } from '../../../shell/services';
import { Membership } from '../express/membership';
import './MembershipTheme.css';

/** Applies the Trellisco colors, unless the retailer's theme is enabled. */
export const MembershipTheme = observer(function MembershipTheme({ children }: { children: ReactNode }) {
  const { colors, enableRetailerTheme, theme } = useServices().get(Membership).settings;
  if (enableRetailerTheme) return children;
  // theme.colors is spread last, so a brand color set there wins over the one derived from the
  // membership colors.
  const themeColors = {
    brandPrimaryRegular: colors.dark,
    brandPrimaryDark: colors.extraDark,
    brandPrimaryLight: colors.light,
    ...(theme.colors as object),
  };
  return (
    <div className="membership-look" style={themeTokens({ tesselTheme: { ...theme, colors: themeColors } })}>
      {children}
    </div>
  );
});
