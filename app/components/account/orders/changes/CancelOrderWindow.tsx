/*
 * Shows a confirmation with three ways out: cancel the order, change it, or leave it alone. Both
 * actions and the label of the middle button come from the opener, and no state is kept here.
 */
import { observer } from 'mobx-react-lite';
import { Button } from '../../../../shared/kit/Button';
import { DialogBody, DialogButtons, DialogHeader } from '../../../../shared/kit/Dialog';
import type { DialogProps } from '../../../../shared/modals/modals';
import { texts } from './texts';

interface CancelOrderWindowProps extends DialogProps {
  removeOrder: () => void;
  doModifyImmediately: () => void;
  secondaryButtonLabel: string;
}

/** Asks whether the order shall really go: it could be changed instead. */
export const CancelOrderWindow = observer(function CancelOrderWindow(props: CancelOrderWindowProps) {
  const { removeOrder, doModifyImmediately, secondaryButtonLabel, close } = props;
  const { cancelOrderNo, cancelOrderYes, cancelQuestion, pleaseDontCancel } = texts.cancelOrderModal;
  // Builds a click handler. With `removeOrder`, a click calls `close()` and then `removeOrder()`;
  // with no argument it just calls `close()`. The action starts within the same click and its
  // result is not awaited, so the window can't show its progress or failure.
  const andClose = (act?: () => void) => () => {
    close();
    act?.();
  };
  return (
    <>
      <DialogHeader>{texts.cancelOrder}</DialogHeader>
      <DialogBody>
        <p>
          <strong>{cancelQuestion}</strong>
        </p>
        <p>{pleaseDontCancel}</p>
      </DialogBody>
      <DialogButtons alignment="center" direction="column">
        <Button onClick={andClose(removeOrder)}>{cancelOrderYes}</Button>
        <Button variant="outline" onClick={andClose(doModifyImmediately)}>
          {secondaryButtonLabel}
        </Button>
        <Button variant="outline" onClick={andClose()}>
          {cancelOrderNo}
        </Button>
      </DialogButtons>
    </>
  );
});
