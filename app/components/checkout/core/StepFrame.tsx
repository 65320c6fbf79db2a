import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { Alert } from '../../../shared/kit/Alert';
import { Button } from '../../../shared/kit/Button';
import { FontIcon, type IconClass } from '../../../shared/kit/Icon';
import type { CheckoutStepName, StepProps } from './steps';
import './StepFrame.css';
import { texts } from './texts';

interface StepFrameProps extends Partial<StepProps> {
  step: CheckoutStepName;
  /** An icon class, or an element such as a banner logo. */
  icon: IconClass | ReactNode;
  title: string;
  /** Current choice, shown while the step is closed. */
  summary?: ReactNode;
  error?: ReactNode;
  className?: string;
  editId?: string;
  /** Accessible name of the edit button, instead of the title. */
  editLabel?: string;
  /** Replaces the default action of the edit button, which is `edit`. */
  onEdit?: () => void;
  /** Content of the open step. */
  children?: ReactNode;
  /**
   * Hides the body of the closed step instead of unmounting it. Needed for fields drawn by payment providers and for
   * incomplete input.
   */
  keepsMounted?: boolean;
}

export const StepFrame = observer(function StepFrame(props: StepFrameProps) {
  const { step, icon, title, summary, error, className = '', editId, children, keepsMounted } = props;
  const { editLabel = title, close } = props;
  const { editMode = false, hideChevron, edit, onEdit = () => edit?.({ step }) } = props;
  return (
    <>
      {error && (
        <Alert type="error" live>
          {error}
        </Alert>
      )}
      <section
        className={`checkout-form ${editMode ? 'checkout-form--open' : 'checkout-form--closed'} ${className}`}
        data-step={step}
        tabIndex={-1}
        aria-label={title}
      >
        <span className="checkout-form-icon" aria-hidden="true">
          {typeof icon === 'string' ? <FontIcon className={icon as IconClass} /> : icon}
        </span>
        <h2>{title}</h2>
        {!editMode && summary && <div className="checkout-form-summary">{summary}</div>}
        {!editMode && !hideChevron && edit && (
          <Button
            id={editId}
            className="checkout-form-edit"
            variant="plain"
            round
            iconBefore="icon-chevron-down"
            aria-label={`${texts.expandSection}: ${editLabel}`}
            onClick={onEdit}
          />
        )}
        {editMode && close && (
          <Button
            className="checkout-form-edit"
            variant="plain"
            round
            iconBefore="icon-chevron-up"
            aria-label={`${texts.close}: ${title}`}
            onClick={close}
          />
        )}
        {(editMode || keepsMounted) && (
          <div className="checkout-form-body" hidden={!editMode}>
            {children}
          </div>
        )}
      </section>
    </>
  );
});
