/** Props of an overlay: a finger that is drawn over it doesn't scroll the page behind. */
export const preventAllScrolling = { style: { touchAction: 'none' } } as const;
