import type { CSSProperties } from 'react';

/** Theme of the retailer. */
export const themeConfig = {
  theme: {
    color: {
      brand: {
        primary: { regular: '#17457a', dark: '#0f3159', extraDark: '#0a2240', light: '#e6f0fa' },
        secondary: { regular: '#17457a', dark: '#0f3159', light: '#e6f0fa' },
        highlight: { regular: '#8cc8ee', dark: '#17457a', light: '#d7ecfa' },
        promotional: { regular: '#c0272d', dark: '#98191f', light: '#fdeceb' },
      },
    },
    font: { family: { primary: '"Futura Std Book", sans-serif', secondary: '"Futura Std Book", sans-serif' } },
    /** Styles of single components, by the component's name and slot. */
    overrides: {
      Card: { root: { textAlign: 'left' } },
      CardTitle: { icon: { fontSize: 17 }, root: { alignItems: 'center' } },
      CartButton: { icon: { cart: { color: '#ffffff' }, list: { color: '#ffffff' } } },
      ProductPrice: { amount: { fontWeight: 400 } },
    } as ThemeOverrides,
  },
  tesselTheme: {
    /** By token name, such as "brandPrimaryDark" or "success". Override `theme.color.brand`. */
    colors: {} as Record<string, string>,
    radius: {} as Record<string, string>,
    typography: {} as Record<string, unknown>,
  },
  /** Design tokens of single widgets, by the widget's name. */
  themeOverrides: {} as Record<string, Record<string, unknown>>,
  /** Styles of single components, by style key; a colour may be the name of a design token. */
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
