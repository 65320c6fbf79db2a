import type { ComponentProps } from 'react';
import { useFailedImage } from '../images/useFailedImage';
import './Image.css';

export interface ImageProps extends Omit<ComponentProps<'img'>, 'loading'> {
  src: string | undefined;
  alt: string;
  /** Shown when the image is missing or can't be loaded. */
  fallback?: string;
  /** Whether the image is cut to fill its box, or shows whole. */
  fillStyle?: 'cover' | 'contain';
  /** Fetched at once: for what shows first on a page. Others wait until they come near the window. */
  eager?: boolean;
}

export function Image({ src, alt, fallback, fillStyle, eager, className = '', ...image }: ImageProps) {
  const [lost, setLost] = useFailedImage();
  const shown = src && src !== lost ? src : fallback;
  return (
    <img
      {...image}
      src={shown}
      alt={alt}
      loading={eager ? 'eager' : 'lazy'}
      decoding="async"
      className={`kit-image ${className}`}
      data-fill={fillStyle}
      onError={() => setLost(src)}
    />
  );
}
