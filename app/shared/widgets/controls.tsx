import { Checkbox, type CheckboxProps } from '../kit/Checkbox';
import { ImageTile } from '../kit/ImageTile';
import { ErrorWindow } from '../modals/ErrorWindow';
import { LazyLoadingIndicator } from './LazyLoadingIndicator';
import { createMarkupWidget } from './createMarkupWidget';

// The kit's controls for markup.

/** Nobody holds its value there: the shopper ticks it all the same. */
const OwnCheckbox = ({ checked, ...checkbox }: CheckboxProps) => <Checkbox {...checkbox} defaultChecked={checked} />;

export const ReactCheckbox = createMarkupWidget(OwnCheckbox, ['checked', 'icon', 'id', 'labelText', 'size']);

export const ReactErrorWindow = createMarkupWidget(ErrorWindow, ['body', 'errorTitle', 'requestId']);

export const ReactImageTile = createMarkupWidget(ImageTile, [
  'border',
  'children',
  'fixedContent',
  'height',
  'imageGutter',
  'images',
  'imageTileTitle',
]);

/** Its dots are plain, whatever attributes it has. */
export const ReactLazyLoadingIndicator = createMarkupWidget(LazyLoadingIndicator, []);
