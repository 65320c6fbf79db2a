/*
 * Renders an add-to-cart control as a label button with optional minus and plus buttons, or with a
 * select laid over the label when weight options are given. It holds no state: the caller passes
 * the labels, flags and handlers, and a click only calls back, so the display changes when new
 * props arrive. While inactive, the label itself adds; once active, its click handler is dropped
 * and adding is left to the plus button or the select. The second export serves markup by turning
 * string attributes into these props.
 */
import { observer } from 'mobx-react-lite';
import type { ChangeEvent, ReactNode } from 'react';
import { Button, type ButtonAppearance } from '../../../shared/kit/Button';
import type { IconClass } from '../../../shared/kit/Icon';
import { OverlaySelect } from '../../../shared/kit/Select';
import type { WeightOption } from './orderWeightOptions';
import './controls.css';
import { texts } from './texts';

interface AddToCartButtonProps extends Pick<ButtonAppearance, 'color' | 'fullWidth' | 'size' | 'variant'> {
  /** Product name for the accessible labels. */
  name?: string;
  /** Label while not `active`. */
  placeholder?: ReactNode;
  /** Label while `active`. */
  children?: ReactNode;
  active?: boolean;
  disabled?: boolean;
  loading?: boolean;
  addIcon?: string;
  onAdd?: () => void;
  onRemove?: () => void;
  showRemove?: boolean;
  /** Weight options. */
  items?: readonly WeightOption[];
  onDropDownSelect?: (event: ChangeEvent<HTMLSelectElement>) => void;
  styles?: ButtonAppearance['styles'];
  labelButtonProps?: { iconBefore?: string | null; iconAfter?: string | null };
}

/**
 * An empty or null name becomes undefined, so no icon is passed; the cast doesn't check that the
 * class exists.
 */
const toIconClass = (name?: string | null) => (name ? (name as IconClass) : undefined);

/** Label with optional buttons to remove and add. Independent of products and cart. */
export const AddToCartButton = observer(function AddToCartButton(props: AddToCartButtonProps) {
  const { addIcon = 'icon-plus' } = props;
  // Each of the two defaults to the other.
  const { active = props.showRemove, showRemove = active } = props;
  const { color, disabled, fullWidth, items, labelButtonProps, loading, onAdd, onRemove, size } = props;
  const getLabel = (action: string) => `${action} ${props.name ?? ''}`.trim();
  const commonProps = { color, disabled, size, variant: active ? ('outline' as const) : props.variant };
  // Built once and placed either inside the select or on its own. Only a null or undefined label
  // falls back to children and then to the default text.
  const label = (
    <Button
      {...commonProps}
      className="cart-label"
      fullWidth={fullWidth}
      loading={loading}
      styles={props.styles}
      iconBefore={toIconClass(labelButtonProps?.iconBefore)}
      iconAfter={toIconClass(labelButtonProps?.iconAfter)}
      onClick={active ? undefined : onAdd}
    >
      {(active ? props.children : props.placeholder) ?? (props.children || texts.addToCartButtonLabel)}
    </Button>
  );
  return (
    <span className="kit-add-to-cart" data-full-width={fullWidth}>
      {showRemove && (
        <Button
          {...commonProps}
          round
          iconBefore="icon-minus"
          aria-label={getLabel(texts.aria.removeItem)}
          onClick={onRemove}
        />
      )}
      {items?.length ? (
        <OverlaySelect
          aria-label={getLabel(texts.aria.updateWeight)}
          options={items}
          placeholder={texts.selectWeight}
          value=""
          disabled={disabled}
          onChange={props.onDropDownSelect}
        >
          {label}
        </OverlaySelect>
      ) : (
        label
      )}
      {active && !items?.length && (
        <Button
          {...commonProps}
          round
          iconBefore={toIconClass(addIcon)}
          aria-label={getLabel(texts.aria.addItem)}
          onClick={onAdd}
        />
      )}
    </span>
  );
});

/** Variant for markup, where all attributes are strings. */
export const ReactAddToCartButton = ({ placeholder, children, active }: Record<string, string>) => (
  <AddToCartButton placeholder={placeholder} active={active === 'true'}>
    {children}
  </AddToCartButton>
);
