import { type ReactNode, useId } from 'react';
import './FormControl.css';

export interface FieldLabels {
  label?: ReactNode;
  /** The label is there for assistive technology only. */
  hideLabel?: boolean;
  /** Stands under the field. */
  help?: ReactNode;
  /** Says what is wrong, and marks the field as invalid. */
  error?: ReactNode;
  required?: boolean;
  id?: string;
  className?: string;
}

/** What ties a control to its label and to the texts under it. */
export interface ControlProps {
  id: string;
  required?: boolean;
  'aria-invalid'?: true;
  'aria-describedby'?: string;
}

interface FormControlProps extends FieldLabels {
  children: (control: ControlProps) => ReactNode;
}

/** A control with its label, its help text and what is wrong with it. The control takes the given props. */
export function FormControl({
  label,
  hideLabel,
  help,
  error,
  required,
  id,
  className = '',
  children,
}: FormControlProps) {
  const ownId = useId();
  const controlId = id ?? ownId;
  const helpId = `${controlId}-help`;
  const errorId = `${controlId}-error`;
  const describedBy = [error && errorId, help && helpId].filter(Boolean).join(' ');
  return (
    <div className={`kit-field ${className}`}>
      {label && (
        <label className={hideLabel ? 'visually-hidden' : 'kit-field-label'} htmlFor={controlId}>
          {label}
          {required && (
            <span className="kit-field-required" aria-hidden="true">
              {' *'}
            </span>
          )}
        </label>
      )}
      {children({
        id: controlId,
        required,
        'aria-invalid': error ? true : undefined,
        'aria-describedby': describedBy || undefined,
      })}
      <div role="alert" id={errorId} className="kit-field-error">
        {error}
      </div>
      {help && (
        <div id={helpId} className="kit-field-help">
          {help}
        </div>
      )}
    </div>
  );
}
