import type { ComponentProps } from 'react';
import { FontIcon, type IconClass } from './Icon';
import './QuantityStepper.css';

/** Fewer, how many, more: two `StepButton`s, and between them what is counted. */
export const QuantityStepper = ({ small, ...box }: ComponentProps<'div'> & { small?: boolean }) => (
  <div {...box} className="kit-stepper" data-size={small ? 'small' : undefined} />
);

type StepButtonProps = Omit<ComponentProps<'button'>, 'type' | 'children'> & { icon: IconClass; 'aria-label': string };

export const StepButton = ({ icon, ...button }: StepButtonProps) => (
  <button {...button} type="button">
    <FontIcon className={icon} />
  </button>
);
