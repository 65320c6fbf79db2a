import { type ReactNode, useId } from 'react';
import './FormControl.css';

export interface FieldLabels {
  label?: ReactNode;
  /** Visually hides the label. */
  hideLabel?: boolean;
  /** Text below the field. */
  help?: ReactNode;
  /** Error message; marks the field as invalid. */
  error?: ReactNode;
  required?: boolean;
  id?: string;
  className?: string;
}

/** Props that connect a control to its label, help and error. */
interface ControlProps {
  id: string;
  required?: boolean;
  'aria-invalid'?: true;
  'aria-describedby'?: string;
}

interface FormControlProps extends FieldLabels {
  children: (control: ControlProps) => ReactNode;
}

/** Label, help and error for any control. Spread the given props on the control. */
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
