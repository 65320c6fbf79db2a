/*
 * Presents the loyalty texts in a window and leads on to the loyalty page. Both the header's close
 * button and the link call `dismiss`, so following the link also closes the window.
 */
import { observer } from 'mobx-react-lite';
import { ButtonLink } from '../../shared/kit/Button';
import { WindowBody, WindowButtons, WindowHeader } from '../../shared/kit/Window';
import { Markup } from '../../shared/markup/Markup';
import type { WindowProps } from '../../shared/modals/modals';
import { USER_STATUS } from '../../shell/bus/constants';
import { useServices } from '../../shell/services';
import { texts } from './texts';

/** What the loyalty programme gives, and the way to take part. */
export const LoyaltyInfoWindow = observer(function LoyaltyInfoWindow({ dismiss }: WindowProps) {
  // Read inside an observer: guests with trial status see `loginOrRegister`, others `getStarted`,
  // and the label follows a login.
  const { auth } = useServices();
  const { getStarted, loginOrRegister, loyaltyCard, loyaltyInfo } = texts;
  return (
    <>
      <WindowHeader closeLabel={texts.aria.modalClose} onClose={() => dismiss()}>
        {loyaltyCard}
      </WindowHeader>
      <WindowBody>
        <Markup html={loyaltyInfo} />
      </WindowBody>
      <WindowButtons>
        <ButtonLink to="main.account.loyalty" options={{ reload: true }} onClick={() => dismiss()}>
          {auth.user?.status === USER_STATUS.TRIAL ? loginOrRegister : getStarted}
        </ButtonLink>
      </WindowButtons>
    </>
  );
});
