/*
 * Tells the shopper, before a switch of shopping mode, that the cart stays behind, and asks
 * whether to continue. The two mode names and the item count are filled into the text templates,
 * and the answer is passed on through `close` or `dismiss`. The component changes neither the cart
 * nor the mode itself.
 */
import { observer } from 'mobx-react-lite';
import { Button } from '../../../shared/kit/Button';
import { DialogBody, DialogButtons, DialogHeader } from '../../../shared/kit/Dialog';
import type { DialogProps } from '../../../shared/modals/modals';
import { useServices } from '../../../shell/services';
import { texts } from './texts';

/** Both contexts are display names of shopping modes. */
interface TransferNotice {
  initialContext: string;
  updatedContext: string;
  itemCount: number;
}

/** Warns that the cart is not transferred when the shopper switches to catering. */
export const TransferUnavailableDialog = observer(function TransferUnavailableDialog(
  props: TransferNotice & DialogProps,
) {
  const { initialContext, updatedContext, itemCount, close, dismiss } = props;
  const { lang } = useServices();
  const { messageTransferUnavailable, titleTransferUnavailable, yesContinue } = texts.transferBetweenCartAndList;
  // One set of values serves all templates, so each may use whichever placeholders it needs. The
  // name of the initial mode is passed under two keys.
  const text = (template: string) =>
    lang.templateAsString(template, {
      initialContextTitle: initialContext,
      updatedContextTitle: updatedContext,
      initialCartOrList: initialContext,
      numTotal: itemCount,
    });
  return (
    <>
      <DialogHeader>{text(titleTransferUnavailable)}</DialogHeader>
      <DialogBody>
        <p>{text(messageTransferUnavailable.msg)}</p>
        <p>{text(messageTransferUnavailable.remainingProducts)}</p>
      </DialogBody>
      <DialogButtons>
        <Button onClick={() => close()}>{text(yesContinue)}</Button>
        <Button variant="outline" onClick={() => dismiss()}>
          {texts.cancel}
        </Button>
      </DialogButtons>
    </>
  );
});
