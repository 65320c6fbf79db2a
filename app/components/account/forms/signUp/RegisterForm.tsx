/*
 * Renders a registration form with a repeated password and sends it through `useSignUp`. The
 * resulting `signUp` object is handed to the field groups, which register their inputs with the
 * same form, so all values arrive together in `save`. There the two passwords are compared before
 * anything is sent. Settings decide which groups appear.
 */
import { observer } from 'mobx-react-lite';
import { isEmail } from '../../../../shared/forms/patterns';
import { Alert } from '../../../../shared/kit/Alert';
import { Button } from '../../../../shared/kit/Button';
import { TextField } from '../../../../shared/kit/TextField';
import { useServices } from '../../../../shell/services';
import '../forms.css';
import { texts } from '../texts';
import { LegacyAddress } from './LegacyAddress';
import { LoyaltyCardField } from './LoyaltyCardField';
import { NameFields } from './NameFields';
import { PhoneFields } from './PhoneFields';
import type { RegisterFormProps, SignUpFields } from './registrationAccount';
import { SignUpFormEnd } from './SignUpFormEnd';
import { useSignUp } from './useSignUp';

/** The legacy registration form. The server validates the password. */
export const RegisterForm = observer(function RegisterForm(props: RegisterFormProps) {
  const { config } = useServices();
  // RegisterFormImproved makes the same call with false. The field groups used by both forms, such
  // as NameFields, read `signUp.isLegacy` to tell which rules apply.
  const signUp = useSignUp(props, true);
  const { field, setFocus } = signUp.form;
  const isInDialog = props.context === 'mainRegister';
  const { createNewAccount, email, password, passwordConfirm, passwordConfirmNew, requiredForm } = texts;
  const { collectAddressDuringRegistration, collectNameDuringRegistration } = config;
  // Checks only for an empty value and serves both password inputs. Whether they are equal is left
  // to `save`, as each rule sees just its own value.
  const requirePassword = (value: string) => Boolean(value) || requiredForm.password;
  const passwordProps = { type: 'password', autoComplete: 'new-password' } as const;

  function save(fields: SignUpFields) {
    // The comparison is exact, so "Abc1" and "abc1" differ. On a difference `send` isn't called
    // and the entered values stay in the form.
    if (fields.password === fields.confirmPassword) return signUp.send(fields);
    const { and, confirmation, doNotMatch, password: passwordLink } = texts.passwordsDiffer;
    // Makes a word of the error message clickable, so that it moves the focus to the password
    // input it names.
    const link = (name: 'password' | 'confirmPassword', text: string) => (
      <Button variant="link" onClick={() => setFocus(name)}>
        {text}
      </Button>
    );
    return signUp.setError(
      <>
        {link('password', passwordLink)} {and} {link('confirmPassword', confirmation)} {doNotMatch}
      </>,
    );
  }

  // The names appear at the top only if no address is collected, since LegacyAddress brings its
  // own name inputs. Rendering both would register the same fields twice. The dialog context
  // changes the button text and can add a warning at the top.
  return (
    <form {...signUp.getFormProps(save)}>
      {isInDialog && texts.registrationModalHelpText && <Alert type="warning">{texts.registrationModalHelpText}</Alert>}
      {collectNameDuringRegistration && !collectAddressDuringRegistration && <NameFields signUp={signUp} />}
      <TextField
        type="email"
        autoComplete="email"
        {...signUp.getLabelProps(email, true, texts.aria.email)}
        maxLength={config.maxEmailLength}
        {...field('email', (value) => isEmail(value) || requiredForm.email)}
      />
      <TextField
        {...passwordProps}
        {...signUp.getLabelProps(password, true)}
        help={texts.passwordInputHelpText}
        {...field('password', requirePassword)}
      />
      <TextField
        {...passwordProps}
        {...signUp.getLabelProps(passwordConfirm, true, passwordConfirmNew)}
        {...field('confirmPassword', requirePassword)}
      />
      <LoyaltyCardField signUp={signUp} />
      {config.collectPhoneNumbersDuringRegistration && <PhoneFields signUp={signUp} />}
      {collectAddressDuringRegistration && <LegacyAddress signUp={signUp} />}
      <SignUpFormEnd signUp={signUp}>{isInDialog ? createNewAccount : texts.signUp}</SignUpFormEnd>
    </form>
  );
});
