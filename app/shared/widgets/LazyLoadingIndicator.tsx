/*
 * Centres half-transparent loading dots in a box of the given height.
 */
import { LoadingDots } from '../kit/Loading';

interface LazyLoadingIndicatorProps {
  color?: string;
  /**
   * A number means pixels. The box is at least 1.5em high, even where '100%' has no parent height
   * to refer to.
   */
  height?: number | string;
  /** Inline in a text. */
  inline?: boolean;
}

/** Placeholder for a widget that is loading. */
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
