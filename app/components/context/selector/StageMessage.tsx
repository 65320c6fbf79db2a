import { observer } from 'mobx-react-lite';
import type { MouseEvent } from 'react';
import { Alert } from '../../../shared/kit/Alert';
import { Markup } from '../../../shared/markup/Markup';
import type { StageProps } from './selectorFrame';

/** Error message of the current stage. A link in the message opens the selection of the shopping mode. */
export const StageMessage = observer(function StageMessage({ frame }: StageProps) {
  const { shoppingSelectorErrorMessage: message } = frame;
  if (!message) return null;
  function shopAnotherWay(event: MouseEvent) {
    if (!(event.target instanceof Element) || !event.target.closest('a')) return;
    event.preventDefault();
    event.stopPropagation();
    frame.setShoppingSelectorStage('shoppingContext');
  }
  return (
    <span onClickCapture={shopAnotherWay}>
      <Markup html={message} />
    </span>
  );
});

/** `StageMessage` as an alert box. */
export const StageAlert = observer(function StageAlert({ frame }: StageProps) {
  if (!frame.shoppingSelectorErrorMessage) return null;
  return (
    <Alert type="error" live>
      <StageMessage frame={frame} />
    </Alert>
  );
});
