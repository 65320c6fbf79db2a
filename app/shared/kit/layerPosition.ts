import './Layer.css';

/** A layer stands near its control, and whole inside the window. */
export const LAYER_POSITION = {
  positionMethod: 'fixed',
  className: 'kit-layer',
  sideOffset: 8,
  collisionPadding: 8,
} as const;

/**
 * Where the layer of a control stands: in the same window, since nothing else can be reached meanwhile, or in the same
 * part of the page.
 */
export const getLayerContainer = (anchor: Element) =>
  anchor.closest<HTMLElement>('[aria-modal="true"], header, main, footer') ?? document.body;
