import { observer } from 'mobx-react-lite';
import { Dots, later } from '../../../../shell/later';
import { useServices } from '../../../../shell/services';
import type { RegisterFormProps } from './registrationAccount';

const RegisterForm = later<RegisterFormProps>(() => import('./RegisterForm').then((code) => code.RegisterForm), Dots);
const RegisterFormImproved = later<RegisterFormProps>(
  () => import('./RegisterFormImproved').then((code) => code.RegisterFormImproved),
  Dots,
);

/** The sign-up that the retailer has chosen: the older or the newer one. */
export const SignUpForm = observer(function SignUpForm(props: RegisterFormProps) {
  const Form = useServices().config.enableImprovedRegistration ? RegisterFormImproved : RegisterForm;
  return <Form {...props} />;
});
