/*
 * Makes controls of the kit usable from markup, where each attribute is text. The wrapper parses
 * the listed attributes and drops the others.
 */
import { Checkbox, type CheckboxProps } from '../kit/Checkbox';
import { ImageTile } from '../kit/ImageTile';
import { ErrorWindow } from '../modals/ErrorWindow';
import { createMarkupWidget } from './createMarkupWidget';
import { LazyLoadingIndicator } from './LazyLoadingIndicator';

// Controls of the kit as markup widgets.

/** Uncontrolled, because markup can't handle changes. */
const UncontrolledCheckbox = ({ checked, ...checkbox }: CheckboxProps) => (
  <Checkbox {...checkbox} defaultChecked={checked} />
);

/**
 * `checked` without a value becomes `true` and sets only the initial state.
 */
export const ReactCheckbox = createMarkupWidget(UncontrolledCheckbox, ['checked', 'icon', 'id', 'labelText', 'size']);

export const ReactErrorWindow = createMarkupWidget(ErrorWindow, ['body', 'errorTitle', 'requestId']);

/**
 * Lists and numbers are written as JSON: `height="120"` arrives as the number 120.
 */
export const ReactImageTile = createMarkupWidget(ImageTile, [
  'border',
  'children',
  'fixedContent',
  'height',
  'imageGutter',
  'images',
  'imageTileTitle',
]);

/** Ignores all attributes. */
export const ReactLazyLoadingIndicator = createMarkupWidget(LazyLoadingIndicator, []);
