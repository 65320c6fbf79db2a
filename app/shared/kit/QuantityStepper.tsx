/*
 * Lays out the buttons and content that the caller passes in. It stores no quantity: changes go
 * through the handlers on the buttons.
 */
import type { ComponentProps } from 'react';
import { FontIcon, type IconClass } from './Icon';
import './QuantityStepper.css';

/** Container for two `StepButton`s with the quantity between them. */
export const QuantityStepper = ({ small, ...box }: ComponentProps<'div'> & { small?: boolean }) => (
  <div {...box} className="kit-stepper" data-size={small ? 'small' : undefined} />
);

/**
 * The label is required because the button contains only an icon.
 */
type StepButtonProps = Omit<ComponentProps<'button'>, 'type' | 'children'> & { icon: IconClass; 'aria-label': string };

/**
 * `type` follows the spread, so a click never submits a surrounding form.
 */
export const StepButton = ({ icon, ...button }: StepButtonProps) => (
  <button {...button} type="button">
    <FontIcon className={icon} />
  </button>
);
