/** Props of an overlay that prevent touch scrolling of the page behind. */
export const preventAllScrolling = { style: { touchAction: 'none' } } as const;
