import type { DOMAttributes } from 'react';
import { SafeLink } from '../../../shared/markup/SafeLink';
import { CellImage, type CellImageProps } from './CellImage';

interface ImageCellProps
  extends Pick<CellImageProps, 'promotedMedia' | 'useImageTag'>,
    Pick<DOMAttributes<HTMLElement>, 'onClick' | 'onClickCapture'> {
  /** The page that it links to; without one it is a button. */
  url?: string;
  /** Shows where no promoted picture is made for this device. */
  imageUrl?: string;
  'aria-label'?: string;
}

/** A cell that is one picture. */
export function ImageCell({ url, imageUrl, promotedMedia, useImageTag, ...control }: ImageCellProps) {
  const cell = {
    ...control,
    className: 'cell image-cell image-cover',
    children: <CellImage defaultImage={imageUrl} {...{ promotedMedia, useImageTag }} />,
  };
  return url ? <SafeLink {...cell} href={url} /> : <button {...cell} type="button" />;
}
