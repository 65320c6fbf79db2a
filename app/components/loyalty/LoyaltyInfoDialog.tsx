/*
 * Fills a dialog with the loyalty texts and a link to the loyalty page. The close button and the
 * link both call `dismiss`, so the dialog doesn't stay open above the page it leads to.
 */
import { observer } from 'mobx-react-lite';
import { ButtonLink } from '../../shared/kit/Button';
import { DialogBody, DialogButtons, DialogHeader } from '../../shared/kit/Dialog';
import { Markup } from '../../shared/markup/Markup';
import type { DialogProps } from '../../shared/modals/modals';
import { useServices } from '../../shell/services';
import { texts } from './texts';

/** Describes the loyalty program, with a link to join. */
export const LoyaltyInfoDialog = observer(function LoyaltyInfoDialog({ dismiss }: DialogProps) {
  // As an observer, the component changes the link's label if the user's status changes while the
  // dialog is open.
  const { auth } = useServices();
  const { getStarted, loginOrRegister, loyaltyCard, loyaltyInfo } = texts;
  return (
    <>
      <DialogHeader closeLabel={texts.aria.modalClose} onClose={() => dismiss()}>
        {loyaltyCard}
      </DialogHeader>
      <DialogBody>
        <Markup html={loyaltyInfo} />
      </DialogBody>
      <DialogButtons>
        <ButtonLink to="main.account.loyalty" options={{ reload: true }} onClick={() => dismiss()}>
          {auth.user?.status === 'trial' ? loginOrRegister : getStarted}
        </ButtonLink>
      </DialogButtons>
    </>
  );
});
