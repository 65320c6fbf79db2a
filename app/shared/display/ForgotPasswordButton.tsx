import { observer } from 'mobx-react-lite';
import { useServices } from '../../shell/services';
import { useAnalyticsProps } from '../hooks/useAnalyticsProps';
import { Button, ButtonLink } from '../kit/Button';
import { texts } from './texts';

/** Opens the "forgot password" view of the login dialog, or the external page that the configuration names. */
export const ForgotPasswordButton = observer(function ForgotPasswordButton({ setViewFn }: { setViewFn: () => void }) {
  const { config } = useServices();
  const props = {
    id: 'login-forgot',
    className: 'link',
    variant: 'link',
    children: texts.forgotYourPassword,
    ...useAnalyticsProps().click('login forgot password button', 'click'),
  } as const;
  const { externalForgotPasswordHref: href } = config;
  return href ? <ButtonLink {...props} href={href} /> : <Button {...props} onClick={setViewFn} />;
});
