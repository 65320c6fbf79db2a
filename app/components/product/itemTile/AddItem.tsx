import { type FocusEvent, type KeyboardEvent, useEffect, useRef, useState } from 'react';
import { useCloseOnOutsideClick } from '../../../shared/hooks/closing';
import { ariaDisabled } from '../../../shared/kit/ariaDisabled';
import { FontIcon } from '../../../shared/kit/Icon';
import { VisuallyHidden } from '../../../shared/kit/VisuallyHidden';
import './AddItem.css';

interface AddItemProps extends StepperProps {
  /** True if the quantity controls are open. */
  isInteracting: boolean;
  setInteracting: (isInteracting: boolean) => void;
  /** Accessible name of the closed button. */
  accessibleLabel: string;
  /** Text of the closed button, instead of the plus icon. */
  buttonValueText?: string | number;
  /** Note below the buttons. Replaces `modes`. */
  disclaimer?: string;
  /** Units to choose from, for example by piece or by weight. */
  modes?: QuantityModes;
}

interface StepperProps {
  value?: number | string;
  /** Shown instead of `value`. */
  valueText?: string;
  /** Label of the quantity, for screen readers. */
  ariaValue: string;
  allowIncrement?: boolean;
  allowDecrement?: boolean;
  ariaIncrement: string;
  ariaDecrement: string;
  decrementType?: 'trash' | 'subtract';
  disabled?: boolean;
  onIncrement: () => void;
  onDecrement: () => void;
}

interface QuantityModes {
  accessibleLabel: string;
  name: string;
  options: readonly { id: string; label: string }[];
  value: string;
  onChange: (id: string) => void;
  disabled?: boolean;
}

/** A round button in the corner of a tile. It opens the quantity controls over the tile. */
export function AddItem(props: AddItemProps) {
  const { accessibleLabel, buttonValueText, disclaimer, isInteracting, modes, setInteracting, ...stepper } = props;
  const root = useRef<HTMLDivElement>(null);
  // Hides the focus ring, because the focus moves into the controls even after a click.
  const [isPointerUsed, setPointerUsed] = useState(false);
  useCloseOnOutsideClick(isInteracting, setInteracting, root);

  function handleKeyDown({ key }: KeyboardEvent) {
    setPointerUsed(false);
    if (key !== 'Escape' || !isInteracting) return;
    setInteracting(false);
    setTimeout(() => root.current?.querySelector('button')?.focus());
  }

  function closeOnFocusLeave({ currentTarget, relatedTarget }: FocusEvent) {
    if (isInteracting && relatedTarget && !currentTarget.contains(relatedTarget)) setInteracting(false);
  }

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: handles events that bubble from the controls
    <div
      ref={root}
      className="add-item"
      data-pointer={isPointerUsed || undefined}
      onMouseDown={(event) => event.preventDefault()}
      onKeyDown={handleKeyDown}
      onBlur={closeOnFocusLeave}
    >
      {/* Stays in the layout while the controls are open, to reserve their space. */}
      <button
        type="button"
        className="add-item-button"
        data-open={isInteracting || undefined}
        aria-label={accessibleLabel}
        onClick={({ detail }) => {
          setPointerUsed(detail > 0);
          setInteracting(true);
        }}
      >
        {buttonValueText || <FontIcon className="icon-plus" />}
      </button>
      {isInteracting && (
        <div className="add-item-panel" data-form={disclaimer ? 'disclaimer' : modes ? 'modes' : undefined}>
          <QuantityStepper {...stepper} />
          {disclaimer ? <p aria-live="polite">{disclaimer}</p> : modes && <ModeChips {...modes} />}
        </div>
      )}
    </div>
  );
}

function QuantityStepper(props: StepperProps) {
  const { allowDecrement, allowIncrement, decrementType, disabled, value, valueText } = props;
  const plus = useRef<HTMLButtonElement>(null);
  useEffect(() => plus.current?.focus({ preventScroll: true }), []);
  return (
    <div className="add-item-stepper" data-disabled={disabled || undefined}>
      <button
        type="button"
        aria-label={props.ariaDecrement}
        onClick={props.onDecrement}
        {...ariaDisabled(disabled || !allowDecrement)}
      >
        <FontIcon className={decrementType === 'trash' ? 'icon-delete' : 'icon-minus'} />
      </button>
      <span aria-live="polite" aria-atomic="true">
        <VisuallyHidden>{props.ariaValue} </VisuallyHidden>
        {valueText || value}
      </span>
      <button
        ref={plus}
        type="button"
        aria-label={props.ariaIncrement}
        onClick={props.onIncrement}
        {...ariaDisabled(disabled || !allowIncrement)}
      >
        <FontIcon className="icon-plus" />
      </button>
    </div>
  );
}

function ModeChips({ accessibleLabel, disabled, name, onChange, options, value }: QuantityModes) {
  return (
    <div className="add-item-modes" role="radiogroup" aria-label={accessibleLabel}>
      {options.map(({ id, label }) => (
        <label key={id}>
          <input
            type="radio"
            className="visually-hidden"
            id={id}
            name={name}
            value={id}
            checked={id === value}
            disabled={disabled}
            onChange={() => onChange(id)}
          />
          {label}
        </label>
      ))}
    </div>
  );
}
