import { type FocusEvent, type KeyboardEvent, useEffect, useRef, useState } from 'react';
import { useCloseOnOutsideClick } from '../../../shared/hooks/closing';
import { FontIcon } from '../../../shared/kit/Icon';
import { ariaDisabled } from '../../../shared/kit/ariaDisabled';
import { VisuallyHidden } from '../../../shared/kit/VisuallyHidden';
import './AddItem.css';

interface AddItemProps extends StepperProps {
  /** The owner opens and closes the control. */
  isInteracting: boolean;
  setInteracting: (isInteracting: boolean) => void;
  /** Of the closed button. */
  accessibleLabel: string;
  /** Stands on the closed button in place of its plus. */
  buttonValueText?: string | number;
  /** A note below the buttons. */
  disclaimer?: string;
  /** How the quantity is counted. A note takes its place. */
  modes?: QuantityModes;
}

interface StepperProps {
  value?: number | string;
  /** Shown in place of the value. */
  valueText?: string;
  /** Read out before the quantity. */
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

/** A round button in the corner of a tile, from which the controls of the quantity open over the tile. */
export function AddItem(props: AddItemProps) {
  const { accessibleLabel, buttonValueText, disclaimer, isInteracting, modes, setInteracting, ...stepper } = props;
  const root = useRef<HTMLDivElement>(null);
  // Who uses no keys needs no ring around the button that takes the focus.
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
    // biome-ignore lint/a11y/noStaticElementInteractions: it only watches the controls inside
    <div
      ref={root}
      className="add-item"
      data-pointer={isPointerUsed || undefined}
      onMouseDown={(event) => event.preventDefault()}
      onKeyDown={handleKeyDown}
      onBlur={closeOnFocusLeave}
    >
      {/* Unseen it keeps the place of the controls. */}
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
