import { observer } from 'mobx-react-lite';
import type { CSSProperties, ReactNode } from 'react';
import { Tooltip } from '../../../shared/kit/Tooltip';
import { texts } from './texts';

interface ProductBadgeRibbonProps {
  ribbonContent?: ReactNode;
  /** Fallback for `ribbonContent`. */
  children?: ReactNode;
  /** The side with the notched end. */
  direction?: 'left' | 'right';
  tooltipContent?: ReactNode;
  backgroundColor?: string;
}

export interface ProductBadgeProps extends ProductBadgeRibbonProps {
  /** Without a variant the badge is a ribbon. */
  variant?: 'offer' | 'offerPoints';
  backgroundSrc?: string;
}

export const ProductBadge = observer(function ProductBadge({
  variant,
  backgroundSrc,
  children,
  ...ribbon
}: ProductBadgeProps) {
  if (!variant) return <ProductBadgeRibbon {...ribbon}>{children}</ProductBadgeRibbon>;
  return (
    <span
      className="kit-cell-badge"
      data-variant={variant}
      style={backgroundSrc ? { backgroundImage: `url("${encodeURI(backgroundSrc)}")` } : undefined}
      {...(!children && { role: 'img', 'aria-label': texts.aria.offerBadge })}
    >
      {children}
    </span>
  );
});

/** A ribbon that looks folded around the edge of the image. */
export function ProductBadgeRibbon(props: ProductBadgeRibbonProps) {
  const { backgroundColor, children, direction, ribbonContent, tooltipContent } = props;
  return (
    <Tooltip content={tooltipContent} disabled={!tooltipContent}>
      <span
        className="kit-cell-ribbon"
        data-direction={direction}
        style={{ '--ribbon': backgroundColor } as CSSProperties}
        // Focusable, so that the keyboard can open the tooltip.
        tabIndex={tooltipContent ? 0 : undefined}
      >
        {ribbonContent || children}
      </span>
    </Tooltip>
  );
}
