import { observer } from 'mobx-react-lite';
import { Button } from '../../../shared/kit/Button';
import { useServices } from '../../../shell/services';

/** The shopper's account, or the way to one. */
export const RegistrationDropdown = observer(function RegistrationDropdown() {
  const { auth, lang, registrationService } = useServices();
  const isGuest = auth.user?.status !== 'complete';
  return (
    <Button
      variant="plain"
      iconBefore="icon-user"
      onClick={() => void (isGuest ? registrationService.open('login').catch(() => {}) : auth.logout())}
    >
      {isGuest ? lang.values.loginOrRegister : lang.values.logout}
    </Button>
  );
});
