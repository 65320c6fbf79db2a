import { type ReactNode, useEffect, useRef, useState } from 'react';
import { type ApiError, readApiError } from '../../../../platform/http/apiFailure';
import { Markup } from '../../../../shared/markup/Markup';
import { useServices } from '../../../../shell/services';
import { useNotificationChoices } from '../../notifications/NotificationSettingsTable';
import { texts } from '../texts';
import { useAccountForm } from '../useAccountForm';
import { useBotCheck } from '../useBotCheck';
import { register } from './register';
import { createAccount, type RegisterFormProps, type SignUpFields } from './registrationAccount';

/** What a lost connection has taken from a phone's screen stands in the next form. It is stored nowhere. */
class OfflineDraft {
  fields: SignUpFields | undefined;
}

export type SignUp = ReturnType<typeof useSignUp>;

/** What both sign-up forms share: what they begin with, and how they are sent. */
export function useSignUp(props: RegisterFormProps, isLegacy: boolean) {
  const services = useServices();
  const { draft } = props;
  const interrupted = services.get(OfflineDraft);
  const [account] = useState(() => {
    // Who has signed in elsewhere begins with what is known there.
    const typed = draft?.current ?? (props.socialSignOnData ? undefined : interrupted.fields);
    return typed ?? createAccount(services, props, isLegacy);
  });
  const form = useAccountForm<SignUpFields>(account, !isLegacy);
  const botCheck = useBotCheck('REGISTER');
  const choices = useNotificationChoices(true);
  const [error, setError] = useState<ReactNode>();
  const element = useRef<HTMLFormElement>(null);

  useEffect(() => {
    // On iOS the keyboard would come up over the form.
    if (!services.mobileService.isIOS()) element.current?.querySelector('input')?.focus();
  }, [services]);

  const { getValues } = form;
  useEffect(() => {
    interrupted.fields = undefined;
    return () => {
      if (draft) draft.current = getValues();
      if (services.offline.isOffline) interrupted.fields = getValues();
    };
  }, [draft, getValues, interrupted, services]);

  /** Resolves with what the server has against it, if anything. */
  async function send({
    confirmPassword: _,
    address: postal_code,
    ...typed
  }: SignUpFields): Promise<ApiError | undefined> {
    if (botCheck.isTokenMissing()) {
      setError(texts.recaptchaError);
      return undefined;
    }
    if (postal_code !== undefined) typed.delivery_address = { ...typed.delivery_address, postal_code };
    try {
      await register(services, typed, {
        recaptcha: botCheck.recaptcha,
        saveNotifications: () => choices.save(),
        trigger: props.trigger,
      });
    } catch (failure) {
      const refusal = readApiError(failure);
      setError(<Markup html={refusal.message || texts.defaultErrorMessage} />);
      botCheck.reset();
      return refusal;
    }
    props.onRegister?.();
    return undefined;
  }

  /** Props of a field. The older form says in the field itself that it has to be filled in. */
  function getLabelProps(label: string, required: boolean, spoken = label) {
    if (!isLegacy) return { label, required, placeholder: label };
    return {
      label,
      required,
      placeholder: required ? `${label} *` : label,
      'aria-label': required ? `${spoken} ${texts.aria.required}` : spoken,
    };
  }

  return {
    props,
    isLegacy,
    getLabelProps,
    form,
    botCheck,
    choices,
    error,
    setError,
    send,
    /** Props of the form. */
    getFormProps: (save: (typed: SignUpFields, form: HTMLFormElement) => unknown) => ({
      ref: element,
      className: 'account-form',
      ...form.getFormProps(save, () => {
        services.analytics.logEvent('register', 'submit');
        setError(undefined);
      }),
    }),
  };
}
