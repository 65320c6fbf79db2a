/** What lies over what within a page. Panels, windows and popovers lie over all of it. */
export const Z_LAYERS = { l0: 0, l1: 10, l2: 20, l3: 30, base: 0, overlay: 1, mobileHeader: 2, popover: 3 };
