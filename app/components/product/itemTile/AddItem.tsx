import { type KeyboardEvent, useEffect, useId, useRef, useState } from 'react';
import { useCloseOnFocusLeave, useCloseOnOutsideClick } from '../../../shared/hooks/closing';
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
  /** Note below the buttons. */
  disclaimer?: string;
}

interface StepperProps {
  /** Quantity in the cart, with its unit. Empty if there is none. */
  quantityText: string;
  /** Label of the quantity, for screen readers. */
  ariaValue: string;
  allowIncrement?: boolean;
  allowDecrement?: boolean;
  ariaIncrement: string;
  ariaDecrement: string;
  decrementType?: 'trash' | 'subtract';
  onIncrement: () => void;
  onDecrement: () => void;
}

/** A round button in the corner of a tile. It opens the quantity controls over the tile. */
export function AddItem(props: AddItemProps) {
  const { accessibleLabel, disclaimer, isInteracting, setInteracting, ...stepper } = props;
  const root = useRef<HTMLDivElement>(null);
  const id = useId();
  // Hides the focus ring, because the focus moves into the controls even after a click.
  const [isPointerUsed, setPointerUsed] = useState(false);
  useCloseOnOutsideClick(isInteracting, setInteracting, root);
  useCloseOnFocusLeave(isInteracting, setInteracting, root);

  function handleKeyDown(event: KeyboardEvent) {
    setPointerUsed(false);
    if (event.key !== 'Escape' || !isInteracting) return;
    // The tile may be in a dialog, which stays open.
    event.stopPropagation();
    setInteracting(false);
    setTimeout(() => root.current?.querySelector('button')?.focus());
  }

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: handles events that bubble from the controls
    <div
      ref={root}
      className="add-item"
      data-pointer={isPointerUsed || undefined}
      onMouseDown={(event) => event.preventDefault()}
      onKeyDown={handleKeyDown}
    >
      {/* Stays in the layout while the controls are open, to reserve their space. */}
      <button
        type="button"
        className="add-item-button"
        aria-expanded={isInteracting}
        aria-controls={isInteracting ? id : undefined}
        aria-label={accessibleLabel}
        onClick={({ detail }) => {
          setPointerUsed(detail > 0);
          setInteracting(true);
        }}
      >
        {props.quantityText || <FontIcon className="icon-plus" />}
      </button>
      {isInteracting && (
        <div id={id} className="add-item-panel">
          <QuantityStepper {...stepper} />
          {disclaimer && <p aria-live="polite">{disclaimer}</p>}
        </div>
      )}
    </div>
  );
}

function QuantityStepper(props: StepperProps) {
  const { allowDecrement, allowIncrement, decrementType, quantityText } = props;
  const plus = useRef<HTMLButtonElement>(null);
  useEffect(() => plus.current?.focus({ preventScroll: true }), []);
  return (
    <div className="add-item-stepper">
      <button
        type="button"
        aria-label={props.ariaDecrement}
        onClick={props.onDecrement}
        {...ariaDisabled(!allowDecrement)}
      >
        <FontIcon className={decrementType === 'trash' ? 'icon-delete' : 'icon-minus'} />
      </button>
      <span aria-live="polite" aria-atomic="true">
        <VisuallyHidden>{props.ariaValue} </VisuallyHidden>
        {quantityText || 0}
      </span>
      <button
        ref={plus}
        type="button"
        aria-label={props.ariaIncrement}
        onClick={props.onIncrement}
        {...ariaDisabled(!allowIncrement)}
      >
        <FontIcon className="icon-plus" />
      </button>
    </div>
  );
}
