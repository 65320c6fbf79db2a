import { observer } from 'mobx-react-lite';
import { type CSSProperties, memo, type ReactNode } from 'react';
import { Tooltip } from '../../../shared/kit/Tooltip';
import { texts } from './texts';

interface ProductBadgeRibbonProps {
  ribbonContent?: ReactNode;
  /** Shows when there is no `ribbonContent`. */
  children?: ReactNode;
  /** The side of the swallow-tail. */
  direction?: 'left' | 'right';
  tooltipContent?: ReactNode;
  backgroundColor?: string;
  textColor?: string;
}

export interface ProductBadgeProps extends ProductBadgeRibbonProps {
  /** A badge without one is a ribbon. */
  variant?: 'offer' | 'offerPoints';
  backgroundSrc?: string;
}

/** What is special about a product: that it has an offer, or what its ribbon says. */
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

/** A ribbon that is folded around the edge of a picture. */
export const ProductBadgeRibbon = memo(function ProductBadgeRibbon(props: ProductBadgeRibbonProps) {
  const { backgroundColor, children, direction, ribbonContent, textColor, tooltipContent } = props;
  const colors = { '--ribbon': backgroundColor, color: textColor } as CSSProperties;
  return (
    <Tooltip content={tooltipContent} disabled={!tooltipContent}>
      <span
        className="kit-cell-ribbon"
        data-direction={direction}
        style={colors}
        // The focus shows the tooltip.
        tabIndex={tooltipContent ? 0 : undefined}
      >
        {ribbonContent || children}
      </span>
    </Tooltip>
  );
});
