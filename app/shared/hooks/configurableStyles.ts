import { useMemo } from 'react';
import { useServices } from '../../shell/services';
import { themeColors } from '../kit/themeTokens';

interface Theme {
  colors: Record<string, string>;
}

interface StyleConfig<Settings> {
  /** Key in `config.components`. */
  configKey: string;
  defaults: Settings;
}

export const styleConfig = <Settings>(configKey: string, defaults: Settings): StyleConfig<Settings> => ({
  configKey,
  defaults,
});

/** Returns the theme color of this name, or the value itself if it is a CSS color. */
export const themeColor = ({ colors }: Theme, color: string) =>
  Object.hasOwn(colors, color) ? (colors[color] as string) : color;

/**
 * Creates a hook that returns styles, computed from the theme and from settings that the configuration can override.
 */
export function createConfigurableStyles<Styles, Settings extends object>(
  computeStyles: (theme: Theme, settings: Settings) => Styles,
  { configKey, defaults }: StyleConfig<Settings>,
) {
  return function useConfigurableStyles(): Styles {
    const { theme, tesselTheme, components } = useServices().config;
    const configured = components?.[configKey]?.style;
    return useMemo(
      () => computeStyles({ colors: themeColors({ theme, tesselTheme }) }, { ...defaults, ...configured }),
      [theme, tesselTheme, configured],
    );
  };
}
