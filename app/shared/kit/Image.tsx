import type { ComponentProps } from 'react';
import { useFailedImage } from '../images/useFailedImage';
import './Image.css';

export interface ImageProps extends Omit<ComponentProps<'img'>, 'loading'> {
  src: string | undefined;
  alt: string;
  /** URL that is used if `src` is missing or fails to load. */
  fallback?: string;
  /** `object-fit`: crop the image or show all of it. */
  fillStyle?: 'cover' | 'contain';
  /** Loads immediately, for images that are visible first. Others are lazy-loaded. */
  eager?: boolean;
}

export function Image({ src, alt, fallback, fillStyle, eager, className = '', ...image }: ImageProps) {
  const [failed, setFailed] = useFailedImage();
  const currentSrc = src && src !== failed ? src : fallback;
  return (
    <img
      {...image}
      src={currentSrc}
      alt={alt}
      loading={eager ? 'eager' : 'lazy'}
      decoding="async"
      className={`kit-image ${className}`}
      data-fill={fillStyle}
      onError={() => setFailed(src)}
    />
  );
}
