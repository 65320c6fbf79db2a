import { observer } from 'mobx-react-lite';
import { useRef } from 'react';
import { useTrapFocus } from '../../../shared/hooks/focus';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { Button } from '../../../shared/kit/Button';
import { texts } from './texts';

interface RemoveConfirmationProps {
  /** Prefix of the analytics events. */
  analyticsName: string;
  /** Accessible name, for example with the name of the item. */
  label?: string;
  /** Doesn't log the removal. */
  skipsAnalytics?: boolean;
  onCancel: () => void;
  onRemove: () => void;
}

/** Replaces the controls of a cart or list line and asks whether to remove it. */
export const RemoveConfirmation = observer(function RemoveConfirmation(props: RemoveConfirmationProps) {
  const { analyticsName, skipsAnalytics, label = texts.wantToRemove, onCancel, onRemove } = props;
  const { click } = useAnalyticsProps();
  const question = useRef<HTMLDivElement>(null);
  useTrapFocus(question);

  /** Returns the focus to the line's controls once they are rendered again. */
  function cancel() {
    const row = question.current?.closest('li');
    onCancel();
    setTimeout(() => row?.querySelector<HTMLElement>('.item-controls button, .review-remove')?.focus());
  }

  return (
    <div
      ref={question}
      className="item-confirm"
      role="alertdialog"
      aria-label={label}
      onKeyDown={({ key }) => key === 'Escape' && cancel()}
    >
      <p>{texts.wantToRemove}</p>
      <Button
        variant="outline"
        size="small"
        {...click(`${analyticsName} delete confirmation cancel button`, 'click')}
        onClick={cancel}
      >
        {texts.cancel}
      </Button>
      <Button
        size="small"
        {...(!skipsAnalytics && click(`${analyticsName} delete confirmation remove button`, 'click'))}
        onClick={onRemove}
      >
        {texts.remove}
      </Button>
    </div>
  );
});
