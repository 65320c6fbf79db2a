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
  /** An icon of the shop, or a brand's own. */
  icon: IconClass | ReactNode;
  title: string;
  /** What was chosen: it shows while the step is closed. */
  summary?: ReactNode;
  error?: ReactNode;
  className?: string;
  editId?: string;
  /** What the button that opens it is called, in place of the title. */
  editLabel?: string;
  /** Called in place of `edit`, for a step that does more when it opens. */
  onEdit?: () => void;
  /** What the open step asks for. */
  children?: ReactNode;
  /** Closed, it keeps that out of sight: others draw into it, and it may be half filled in. */
  keepsBody?: boolean;
}

/** One step of the checkout: closed it shows what was chosen, open it asks for it. */
export const StepFrame = observer(function StepFrame(props: StepFrameProps) {
  const { step, icon, title, summary, error, className = '', editId, children, keepsBody } = props;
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
        {(editMode || keepsBody) && (
          <div className="checkout-form-body" hidden={!editMode}>
            {children}
          </div>
        )}
      </section>
    </>
  );
});
