import type { DOMAttributes } from 'react';
import { SafeLink } from '../../../shared/markup/SafeLink';
import { CellImage, type CellImageProps } from './CellImage';

interface ImageCellProps
  extends Pick<CellImageProps, 'promotedMedia' | 'useImageTag'>,
    Pick<DOMAttributes<HTMLElement>, 'onClick' | 'onClickCapture'> {
  /** Link target. Without it the cell is a button. */
  url?: string;
  /** Fallback if there is no promoted image for this device. */
  imageUrl?: string;
  'aria-label'?: string;
}

export function ImageCell({ url, imageUrl, promotedMedia, useImageTag, ...control }: ImageCellProps) {
  const cell = {
    ...control,
    className: 'cell image-cell image-cover',
    children: <CellImage defaultImage={imageUrl} {...{ promotedMedia, useImageTag }} />,
  };
  return url ? <SafeLink {...cell} href={url} /> : <button {...cell} type="button" />;
}
