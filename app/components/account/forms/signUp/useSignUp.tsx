import { type ReactNode, useEffect, useRef, useState } from 'react';
import { type ApiError, readApiError } from '../../../../platform/http/apiFailure';
import { getErrorText } from '../../../../shared/forms/errorText';
import { Markup } from '../../../../shared/markup/Markup';
import { useServices } from '../../../../shell/services';
import { useNotificationChoices } from '../../notifications/NotificationSettingsTable';
import { texts } from '../texts';
import { useAccountForm } from '../useAccountForm';
import { useBotCheck } from '../useBotCheck';
import { register } from './register';
import { getInitialAccount, type RegisterFormProps, type SignUpFields } from './registrationAccount';

/** Keeps the entered values in memory while the offline page replaces the form. */
class OfflineDraft {
  fields: SignUpFields | undefined;
}

export type SignUp = ReturnType<typeof useSignUp>;

/** Common state of both registration forms. */
export function useSignUp(props: RegisterFormProps, isLegacy: boolean) {
  const services = useServices();
  const { draft, isOpenedByTab } = props;
  const offlineDraft = services.get(OfflineDraft);
  const [account] = useState(() => {
    // An external login provides its own initial values.
    const fields = draft?.current ?? (props.socialSignOnData ? undefined : offlineDraft.fields);
    return fields ?? getInitialAccount(services, props, isLegacy);
  });
  const form = useAccountForm<SignUpFields>(account, !isLegacy);
  const botCheck = useBotCheck('REGISTER');
  const choices = useNotificationChoices(true);
  const [error, setError] = useState<ReactNode>();
  const element = useRef<HTMLFormElement>(null);

  useEffect(() => {
    // A tab only has the focus if it was selected with an arrow key. This form may be loaded later.
    const keepsFocus = isOpenedByTab && document.activeElement?.matches('[role="tab"]');
    // On iOS the keyboard would cover the form.
    if (!keepsFocus && !services.mobileService.isIOS()) element.current?.querySelector('input')?.focus();
  }, [isOpenedByTab, services]);

  const { getValues } = form;
  useEffect(() => {
    offlineDraft.fields = undefined;
    return () => {
      if (draft) draft.current = getValues();
      if (services.offline.isOffline) offlineDraft.fields = getValues();
    };
  }, [draft, getValues, offlineDraft, services]);

  /** Resolves to the server's error if the registration was rejected. */
  async function send({
    confirmPassword: _,
    address: postal_code,
    ...fields
  }: SignUpFields): Promise<ApiError | undefined> {
    if (botCheck.isTokenMissing()) {
      setError(texts.recaptchaError);
      return undefined;
    }
    if (postal_code !== undefined) fields.delivery_address = { ...fields.delivery_address, postal_code };
    // For the login form, in case the email is already registered.
    services.registrationService.email = fields.email;
    try {
      await register(services, fields, {
        recaptcha: botCheck.recaptcha,
        saveNotifications: () => choices.save(),
        trigger: props.trigger,
      });
    } catch (failure) {
      setError(<Markup html={getErrorText(failure)} />);
      botCheck.reset();
      return readApiError(failure);
    }
    props.onRegister?.();
    return undefined;
  }

  /** Label props of a field. The legacy form marks required fields in placeholder and label. */
  function getLabelProps(label: string, required: boolean, ariaLabel = label) {
    if (!isLegacy) return { label, required, placeholder: label };
    return {
      label,
      required,
      placeholder: required ? `${label} *` : label,
      'aria-label': required ? `${ariaLabel} ${texts.aria.required}` : ariaLabel,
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
    /** Props of the `form` element. */
    getFormProps: (save: (fields: SignUpFields, form: HTMLFormElement) => unknown) => ({
      ref: element,
      className: 'account-form',
      ...form.getFormProps(save, () => {
        services.analytics.logEvent('register', 'submit');
        setError(undefined);
      }),
    }),
  };
}
