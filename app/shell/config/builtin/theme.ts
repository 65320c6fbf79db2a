import type { CSSProperties } from 'react';

/** Colors, font and styles of the retailer. */
export const themeConfig = {
  theme: {
    color: {
      /**
       * Change colors here: all components use them. Only the icons `shared/images/platform/offer*.svg` contain their
       * own copies. `promotional` is for prices and offers.
       */
      brand: {
        primary: { regular: '#17457a', dark: '#0f3159', extraDark: '#0a2240', light: '#e6f0fa' },
        secondary: { regular: '#17457a', dark: '#0f3159', light: '#e6f0fa' },
        highlight: { regular: '#8cc8ee', dark: '#17457a', light: '#d7ecfa' },
        promotional: { regular: '#c0272d', dark: '#98191f', light: '#fdeceb' },
      },
    },
    /** Only `primary` is used, if the device or a stylesheet in `webfonts` has the font. */
    font: { family: { primary: '"Futura Std Book", sans-serif', secondary: '"Futura Std Book", sans-serif' } },
    /** Styles of single components, by the component's name and slot. */
    overrides: {
      Card: { root: { textAlign: 'left' } },
      CardTitle: { icon: { fontSize: 17 }, root: { alignItems: 'center' } },
      CartButton: { icon: { cart: { color: '#ffffff' }, list: { color: '#ffffff' } } },
      ProductPrice: { amount: { fontWeight: 400 } },
    } as ThemeOverrides,
  },
  /** Design tokens, which take precedence over `theme`. */
  tesselTheme: {
    /** By token name (`shared/kit/themeTokens.ts`): "success", "error", "systemGrayscale20", "brandPrimaryDark" … */
    colors: {} as Record<string, string>,
    radius: {} as Record<string, string>,
    typography: {} as Record<string, unknown>,
  },
  /** Like `tesselTheme`, but for a single component. Only `cartButton` is supported. */
  themeOverrides: {} as Record<string, Record<string, unknown>>,
  /** Colors of the header, the search box and the cart button, also as token names. `styleConfig` defines the keys. */
  components: {
    cartButton: { style: { backgroundColor: 'brandPrimaryRegular', color: 'systemGrayscale00' } },
    headerBottomRowDesktop: { style: { dotColor: 'transparent' } },
  } as Record<string, { style: Record<string, string> }>,
  errorModal: {
    buttonAlignment: 'center' as CSSProperties['justifyContent'],
    buttonDirection: 'column' as CSSProperties['flexDirection'],
  },
};

/** A slot holds a style, or one style for each of its variants. */
type ThemeOverrides = Record<string, Record<string, CSSProperties | Record<string, CSSProperties>>>;
