import type { FormEvent, ReactNode } from 'react';
import { type DefaultValues, type FieldPath, type FieldValues, useForm } from 'react-hook-form';
import { scrollToFocusedField } from '../../../shared/forms/FormButtons';

/** Says nothing, but marks a field as wrong. */
const EMPTY_MESSAGE = <></>;

const AUTOFILLED_TYPES = ['text', 'email', 'password'];

type Rule = (value: string) => string | boolean;

/**
 * A form for signing in or up, or for a password. What is wrong with a field shows once it was left; with `tellsAll` also
 * when the form was sent.
 */
export function useAccountForm<Fields extends FieldValues>(values: Fields, showsErrorsOnSubmit = false) {
  const form = useForm<Fields>({
    mode: 'onTouched',
    shouldFocusError: false,
    defaultValues: values as DefaultValues<Fields>,
  });
  const { formState, getFieldState, getValues, handleSubmit, register, setValue } = form;
  const { isSubmitted } = formState;

  function getError(name: FieldPath<Fields>): ReactNode {
    const { error, isTouched } = getFieldState(name, formState);
    return error && (isTouched || (showsErrorsOnSubmit && isSubmitted)) ? error.message || EMPTY_MESSAGE : undefined;
  }

  /**
   * Password managers may fill in a field without React hearing of it: what stands there counts. A field with suggestions
   * only shows words for what was chosen.
   */
  function readAutofilledFields({ elements }: HTMLFormElement) {
    for (const field of elements) {
      if (!(field instanceof HTMLInputElement) || !AUTOFILLED_TYPES.includes(field.type)) continue;
      if (field.getAttribute('role') === 'combobox') continue;
      const name = field.name as FieldPath<Fields>;
      const known: unknown = name && getValues(name);
      if (typeof known === 'string' && known !== field.value)
        setValue(name, field.value as never, { shouldDirty: true, shouldValidate: true });
    }
  }

  /** Sending ends what is typed, though the field keeps the focus. */
  function touchFocusedField() {
    const field = document.activeElement;
    const name = (field instanceof HTMLInputElement && field.value && field.name) as FieldPath<Fields>;
    if (name && getValues(name) !== undefined) setValue(name, getValues(name), { shouldTouch: true });
  }

  function focusFirstInvalid({ elements }: HTMLFormElement) {
    scrollToFocusedField();
    const names = elements as Iterable<Element> as Iterable<HTMLInputElement>;
    [...names].find(({ name }) => name && getFieldState(name as FieldPath<Fields>).invalid)?.focus();
  }

  return {
    ...form,
    getError,
    /** Props of a field. A rule gives what is wrong, or false where there are no words for it. */
    field: (name: FieldPath<Fields>, rule?: Rule) => ({
      ...register(name, { validate: rule as never }),
      error: getError(name),
    }),
    /** Props of the form. `begin` runs each time it is sent, also when something in it is wrong. */
    getFormProps: (send: (values: Fields, form: HTMLFormElement) => unknown, begin?: () => void) => ({
      noValidate: true,
      onInput({ currentTarget }: FormEvent<HTMLFormElement>) {
        queueMicrotask(() => readAutofilledFields(currentTarget));
      },
      onSubmit(event: FormEvent<HTMLFormElement>) {
        const element = event.currentTarget;
        begin?.();
        readAutofilledFields(element);
        touchFocusedField();
        void handleSubmit(
          (typed) => send(typed, element),
          () => focusFirstInvalid(element),
        )(event);
      },
    }),
  };
}
