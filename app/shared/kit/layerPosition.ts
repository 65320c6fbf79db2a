import './Layer.css';

/** Positions a layer next to its control and inside the window. */
export const LAYER_POSITION = {
  positionMethod: 'fixed',
  className: 'kit-layer',
  sideOffset: 8,
  collisionPadding: 8,
} as const;

/** Container of a control's layer: the same dialog, because everything else is inert, or the same landmark. */
export const getLayerContainer = (anchor: Element) =>
  anchor.closest<HTMLElement>('[aria-modal="true"], header, main, footer') ?? document.body;
