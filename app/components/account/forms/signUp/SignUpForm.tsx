/*
 * Chooses between two registration forms by the `enableImprovedRegistration` setting and passes
 * all props on unchanged. Each form sits behind a dynamic import, which keeps its code out of the
 * initial load.
 */
import { observer } from 'mobx-react-lite';
import { LoadingFallback, lazyComponent } from '../../../../shell/lazyLoading';
import { useServices } from '../../../../shell/services';
import type { RegisterFormProps } from './registrationAccount';

/**
 * Both lazy components are created once, outside of rendering. Created inside SignUpForm, they
 * would be new component types on each render, and React would remount the form and lose its
 * input.
 */
const RegisterForm = lazyComponent<RegisterFormProps>(
  () => import('./RegisterForm').then((code) => code.RegisterForm),
  LoadingFallback,
);
const RegisterFormImproved = lazyComponent<RegisterFormProps>(
  () => import('./RegisterFormImproved').then((code) => code.RegisterFormImproved),
  LoadingFallback,
);

/** The configured registration form. */
export const SignUpForm = observer(function SignUpForm(props: RegisterFormProps) {
  const Form = useServices().config.enableImprovedRegistration ? RegisterFormImproved : RegisterForm;
  return <Form {...props} />;
});
