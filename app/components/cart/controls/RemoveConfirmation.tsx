import { observer } from 'mobx-react-lite';
import { useRef } from 'react';
import { useTrapFocus } from '../../../shared/hooks/focus';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { Button } from '../../../shared/kit/Button';
import { texts } from './texts';

interface RemoveConfirmationProps {
  /** The first words of what analytics are told. */
  analyticsName: string;
  /** Read out in place of the question: it names what would go. */
  label?: string;
  /** Analytics aren't told of the removal. */
  skipsAnalytics?: boolean;
  onCancel: () => void;
  onRemove: () => void;
}

/** Asks in a line of a cart or list whether it shall go. The line's controls are back when it shall not. */
export const RemoveConfirmation = observer(function RemoveConfirmation(props: RemoveConfirmationProps) {
  const { analyticsName, skipsAnalytics, label = texts.wantToRemove, onCancel, onRemove } = props;
  const { click } = useAnalyticsProps();
  const question = useRef<HTMLDivElement>(null);
  useTrapFocus(question);

  /** The button that has asked was replaced by the question. */
  function cancel() {
    const row = question.current?.closest('li');
    onCancel();
    setTimeout(() => row?.querySelector<HTMLElement>('.item-controls button')?.focus());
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
