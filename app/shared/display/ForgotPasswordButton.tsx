import { observer } from 'mobx-react-lite';
import { useServices } from '../../shell/services';
import { useAnalyticsProps } from '../hooks/useAnalyticsProps';
import { Button, ButtonLink } from '../kit/Button';
import { texts } from './texts';

/** Leads to a new password: in the login window, or at the service that keeps the retailer's accounts. */
export const ForgotPasswordButton = observer(function ForgotPasswordButton({ setViewFn }: { setViewFn: () => void }) {
  const { config } = useServices();
  const look = {
    id: 'login-forgot',
    className: 'link',
    variant: 'link',
    children: texts.forgotYourPassword,
    ...useAnalyticsProps().click('login forgot password button', 'click'),
  } as const;
  const { externalForgotPasswordHref: href } = config;
  return href ? <ButtonLink {...look} href={href} /> : <Button {...look} onClick={setViewFn} />;
});
