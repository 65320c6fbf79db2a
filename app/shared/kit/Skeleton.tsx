import './Skeleton.css';

interface SkeletonProps {
  width?: number | string;
  height?: number | string;
  /** "square": height equals width. */
  shape?: 'rectangle' | 'square' | 'circle' | 'text';
  className?: string;
}

/** Placeholder for content that is loading. */
export function Skeleton({ width, height, shape = 'rectangle', className = '' }: SkeletonProps) {
  return (
    <span className={`kit-skeleton ${className}`} data-shape={shape} style={{ width, height }} aria-hidden="true" />
  );
}
