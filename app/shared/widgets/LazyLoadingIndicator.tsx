import { LoadingDots } from '../kit/Loading';

export interface LazyLoadingIndicatorProps {
  color?: string;
  height?: number | string;
  /** Lies in the line of a text. */
  inline?: boolean;
}

/** Keeps the place of a widget that is on its way. */
export function LazyLoadingIndicator({ color = 'currentColor', height = '100%', inline }: LazyLoadingIndicatorProps) {
  return (
    <span
      style={{
        display: inline ? 'inline-flex' : 'flex',
        alignItems: 'center',
        justifyContent: 'center',
        height,
        minHeight: '1.5em',
        opacity: 0.5,
      }}
    >
      <LoadingDots color={color} />
    </span>
  );
}
