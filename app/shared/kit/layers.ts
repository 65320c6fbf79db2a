/** `z-index` values within a page. Panels, dialogs and popovers are above all of them. */
export const Z_LAYERS = { l0: 0, l1: 10, l2: 20, l3: 30, base: 0, overlay: 1, mobileHeader: 2, popover: 3 };
