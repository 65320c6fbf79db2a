/*
 * Draws the cart button that the text and icon variants share. The outer component waits for a
 * user, applies theme overrides and catches rendering errors. The inner one picks cart or list for
 * the shopping mode, reads its count and total, and builds one set of props for either a button or
 * a link.
 */
import { observer } from 'mobx-react-lite';
import type { CSSProperties, MouseEvent, ReactNode } from 'react';
import { createConfigurableStyles, styleConfig, themeColor } from '../../../shared/hooks/configurableStyles';
import { Badge } from '../../../shared/kit/Badge';
import { Button, ButtonLink } from '../../../shared/kit/Button';
import { formatCurrency } from '../../../shared/kit/currency';
import { FontIcon, type IconClass } from '../../../shared/kit/Icon';
import { LoadingDots } from '../../../shared/kit/Loading';
import { themeTokens } from '../../../shared/kit/themeTokens';
import { useSlotStyles } from '../../../shared/kit/useSlotStyles';
import { SimpleErrorBoundary } from '../../../shared/modals/ErrorBoundary';
import { useServices } from '../../../shell/services';
import { useCartTarget, useShoppingListSummary } from './useShoppingListSummary';
import './CartButton.css';
import { texts } from './texts';

export interface CartButtonBaseProps {
  /** Hides the total. */
  isIcon?: boolean;
  /**
   * Defaults to `regular`.
   */
  size?: 'small' | 'regular' | 'large';
  /** Border around the item count. */
  border?: boolean;
  /** Accessible name. By default it describes the content of the cart. */
  label?: string;
  /** Replaces the link to the cart. */
  onClick?: (event: MouseEvent) => void;
}

interface CartButtonColors {
  color: string;
  /**
   * Without it the button gets no background color from here.
   */
  backgroundColor?: string;
}

const useColors = createConfigurableStyles(
  (theme, { color, backgroundColor }: CartButtonColors): CSSProperties => ({
    color: themeColor(theme, color),
    backgroundColor: backgroundColor && themeColor(theme, backgroundColor),
  }),
  styleConfig<CartButtonColors>('cartButton', { color: 'systemGrayscale00' }),
);

/** Links to the cart, or to the list in the in-store mode. Falls back to a plain link if rendering fails. */
export const CartButtonBase = observer(function CartButtonBase(props: CartButtonBaseProps) {
  const { auth, config } = useServices();
  const { isIcon } = props;
  const tokens = config.themeOverrides.cartButton;
  const buttonProps = { className: 'cart-button', round: isIcon, 'aria-label': texts.cart };
  // Reads neither the user nor the lists, so it can still render when the real button has failed.
  // It shows a total of zero.
  const fallback = (
    <ButtonLink {...buttonProps} href="/list/review" iconBefore="icon-list">
      {!isIcon && formatCurrency(0)}
    </ButtonLink>
  );
  // The loaded button mounts only once there is a user, so its hooks for lists and colors do not
  // run before that. Until then a loading button takes its place.
  const button = auth.user ? <LoadedCartButton {...props} /> : <Button {...buttonProps} loading />;
  // With overrides, a wrapper carries the theme tokens. `display: contents` keeps it from adding a
  // box to the header's layout.
  return (
    <SimpleErrorBoundary fallback={fallback}>
      {tokens ? <div style={{ display: 'contents', ...themeTokens({ tesselTheme: tokens }) }}>{button}</div> : button}
    </SimpleErrorBoundary>
  );
});

const LoadedCartButton = observer(function LoadedCartButton(props: CartButtonBaseProps) {
  const { isIcon, size = 'regular', border, label, onClick } = props;
  const { lang } = useServices();
  const { context, url } = useCartTarget();
  const { count, total, isUpdating } = useShoppingListSummary(context);
  // The configured icon styles are looked up by context, so cart and list can differ.
  const { icon } = useSlotStyles<'icon'>('CartButton') as { icon?: Record<string, CSSProperties> };
  const amount = formatCurrency(total);
  // The text template writes its own dollar sign, so the one in the amount is removed first. Two
  // items at $1.38 give "1.38" here and "There are 2 items totalling $1.38 in your cart" in the
  // name.
  const name =
    label ??
    lang.templateAsString(isIcon ? texts.aria.cartIconButton : texts.aria.cartButton, {
      itemCount: String(count),
      itemTotal: amount.replace('$', ''),
      context,
    });
  const buttonProps = {
    className: 'cart-button',
    round: isIcon,
    size,
    styles: { root: useColors() },
    title: name,
    'aria-label': name,
    'aria-busy': isUpdating || undefined,
    children: (
      <ButtonContent icon={`icon-${context}`} iconStyle={icon?.[context]} count={count} border={border}>
        {!isIcon && (isUpdating ? <LoadingDots /> : amount)}
      </ButtonContent>
    ),
  };
  // A handler replaces navigation altogether: the element is then a button without a URL.
  return onClick ? <Button {...buttonProps} onClick={onClick} /> : <ButtonLink {...buttonProps} href={url} />;
});

interface ContentProps {
  icon: IconClass;
  iconStyle?: CSSProperties;
  count: number;
  border?: boolean;
  children: ReactNode;
}

/**
 * Leaves out the total when `children` is false, as for icon buttons. The badge appears only above
 * zero, and its key is the count, so each change mounts a new badge. The count is hidden from
 * assistive technology because the default accessible name already states it.
 */
function ButtonContent({ icon, iconStyle, count, border, children }: ContentProps) {
  return (
    <>
      <FontIcon className={icon} style={iconStyle} />
      {children && <span className="cart-button-total">{children}</span>}
      <span className="cart-button-count" data-border={border || undefined} aria-hidden="true">
        {count > 0 && (
          <Badge key={count} count color="highlight">
            {/* Rendered by CSS, so that the count is not part of the button's text. */}
            <span data-number={count} />
          </Badge>
        )}
      </span>
    </>
  );
}
