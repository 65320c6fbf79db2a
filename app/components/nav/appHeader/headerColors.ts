/*
 * Turns the color settings of three header rows into CSS custom properties that the rows set as
 * inline styles. Each hook pairs a config key with its default settings, and `properties` converts
 * the result with the current theme.
 */
import type { CSSProperties } from 'react';
import { createConfigurableStyles, styleConfig, themeColor } from '../../../shared/hooks/configurableStyles';

type Theme = Parameters<typeof themeColor>[0];

/** Converts settings to CSS custom properties. Names of theme colors are resolved. */
const properties = (theme: Theme, settings: Record<string, string>) =>
  Object.fromEntries(
    Object.entries(settings).map(([name, value]) => [`--header-${name}`, themeColor(theme, value)]),
  ) as CSSProperties;

/**
 * The setting `backgroundColor` becomes `--header-backgroundColor`. Setting names go into the
 * property names unchanged, so style sheets must use the same spelling and case.
 */
export const useMiddleRowColors = createConfigurableStyles(
  properties,
  styleConfig<Record<string, string>>('headerMiddleRowDesktop', {
    backgroundColor: 'systemGrayscale20',
    color: 'systemGrayscale00',
  }),
);

/**
 * The same prefix is used for all rows, so these values apply within the element that carries them
 * and override inherited ones there.
 */
export const useBottomRowColors = createConfigurableStyles(
  properties,
  styleConfig<Record<string, string>>('headerBottomRowDesktop', {
    backgroundColor: 'brandPrimaryRegular',
    color: 'systemGrayscale00',
    colorHover: 'systemGrayscale00',
    dotColor: 'systemGrayscale00',
    fontWeight: 'normal',
    highlightColor: 'brandHighlightRegular',
    dropDownLinkColor: 'brandPrimaryRegular',
    dropDownLinkColorHover: 'systemGrayscale00',
  }),
);

export const useMobileColors = createConfigurableStyles(
  properties,
  styleConfig<Record<string, string>>('headerMobile', {
    backgroundColor: 'brandPrimaryRegular',
    color: 'systemGrayscale00',
  }),
);
