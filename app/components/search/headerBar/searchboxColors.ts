/*
 * Maps the `searchboxMobile` style configuration to CSS variables, resolving the colors against
 * the theme.
 */
import { createConfigurableStyles, styleConfig, themeColor } from '../../../shared/hooks/configurableStyles';

type Colors = Partial<Record<'backgroundColor' | 'borderColor' | 'iconColor' | 'placeholderColor', string>>;

/** Returns CSS variables with the configured colors of the search box on phones. */
export const useSearchboxColors = createConfigurableStyles(
  (theme, { backgroundColor, borderColor, iconColor, placeholderColor }: Colors) => {
    const colors = { background: backgroundColor, border: borderColor, icon: iconColor, placeholder: placeholderColor };
    // A configured `iconColor` becomes `--searchbox-icon`. An unset color skips `themeColor` and
    // leaves its variable undefined.
    return Object.fromEntries(
      Object.entries(colors).map(([name, color]) => [`--searchbox-${name}`, color && themeColor(theme, color)]),
    );
  },
  styleConfig<Colors>('searchboxMobile', {}),
);
