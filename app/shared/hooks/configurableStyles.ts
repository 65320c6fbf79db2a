import { useMemo } from 'react';
import { useServices } from '../../shell/services';
import { themeColors } from '../kit/themeTokens';

/** The design tokens that styles are made from. */
interface Theme {
  colors: Record<string, string>;
}

interface StyleConfig<Settings> {
  /** Where the configuration's `components` keep the settings. */
  configKey: string;
  defaults: Settings;
}

export const styleConfig = <Settings>(configKey: string, defaults: Settings): StyleConfig<Settings> => ({
  configKey,
  defaults,
});

/** The colour of the theme that has this name; anything else is a colour itself. */
export const themeColor = ({ colors }: Theme, color: string) =>
  Object.hasOwn(colors, color) ? (colors[color] as string) : color;

/** A hook that gives styles made from the theme and from settings that the configuration may replace one by one. */
export function createConfigurableStyles<Styles, Settings extends object = object>(
  styles: Styles | ((theme: Theme, settings: Settings) => Styles),
  config?: StyleConfig<Settings>,
) {
  const make = styles as (theme: Theme, settings: Settings) => Styles;
  return function useConfigurableStyles(): Styles {
    const { theme, tesselTheme, components } = useServices().config;
    const configured = config && components?.[config.configKey]?.style;
    return useMemo(() => {
      if (typeof styles !== 'function') return styles;
      return make({ colors: themeColors({ theme, tesselTheme }) }, { ...config?.defaults, ...configured } as Settings);
    }, [theme, tesselTheme, configured]);
  };
}
