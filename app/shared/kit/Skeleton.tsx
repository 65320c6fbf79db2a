import './Skeleton.css';

interface SkeletonProps {
  width?: number | string;
  height?: number | string;
  /** A square is as high as it is wide. */
  shape?: 'rectangle' | 'square' | 'circle' | 'text';
  className?: string;
}

/** Keeps the place of what is still on its way. */
export function Skeleton({ width, height, shape = 'rectangle', className = '' }: SkeletonProps) {
  return (
    <span className={`kit-skeleton ${className}`} data-shape={shape} style={{ width, height }} aria-hidden="true" />
  );
}
