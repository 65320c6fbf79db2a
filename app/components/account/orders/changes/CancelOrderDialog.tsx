/*
 * Renders the question whether to cancel an order, with a change of the order as the alternative.
 * It does neither by itself: each button closes the dialog and then runs the callback that belongs
 * to it, if there is one.
 */
import { observer } from 'mobx-react-lite';
import { Button } from '../../../../shared/kit/Button';
import { DialogBody, DialogButtons, DialogHeader } from '../../../../shared/kit/Dialog';
import type { DialogProps } from '../../../../shared/modals/modals';
import { texts } from './texts';

interface CancelOrderDialogProps extends DialogProps {
  removeOrder: () => void;
  doModifyImmediately: () => void;
  secondaryButtonLabel: string;
}

/** Confirms a cancellation and offers to change the order instead. */
export const CancelOrderDialog = observer(function CancelOrderDialog(props: CancelOrderDialogProps) {
  const { removeOrder, doModifyImmediately, secondaryButtonLabel, close } = props;
  const { cancelOrderNo, cancelOrderYes, cancelQuestion, pleaseDontCancel } = texts.cancelOrderModal;
  // Closes before acting, so that a dialog opened by the action is not the one that gets closed.
  // Without an action, as for the last button, closing is all that happens and the order stays as
  // it is.
  const closeAndRun = (act?: () => void) => () => {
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
        <Button onClick={closeAndRun(removeOrder)}>{cancelOrderYes}</Button>
        <Button variant="outline" onClick={closeAndRun(doModifyImmediately)}>
          {secondaryButtonLabel}
        </Button>
        <Button variant="outline" onClick={closeAndRun()}>
          {cancelOrderNo}
        </Button>
      </DialogButtons>
    </>
  );
});
