import type { FormEvent, ReactNode } from 'react';
import { type DefaultValues, type FieldPath, type FieldValues, useForm } from 'react-hook-form';
import { focusFirstInvalid } from '../../../shared/forms/FormButtons';

/** Marks a field as invalid without a message. */
const EMPTY_MESSAGE = <></>;

const AUTOFILLED_TYPES = ['text', 'email', 'password'];

type Rule = (value: string) => string | boolean;

/**
 * Form state for login, registration and passwords. A field shows its error after blur, with `showsErrorsOnSubmit` also
 * after a submit.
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
   * Reads the values from the elements, because password managers may fill in fields without events that React handles.
   * Skips comboboxes, whose text is only a label.
   */
  function readAutofilledFields({ elements }: HTMLFormElement) {
    for (const field of elements) {
      if (!(field instanceof HTMLInputElement) || !AUTOFILLED_TYPES.includes(field.type)) continue;
      if (field.getAttribute('role') === 'combobox') continue;
      const name = field.name as FieldPath<Fields>;
      const current: unknown = name && getValues(name);
      if (typeof current === 'string' && current !== field.value)
        setValue(name, field.value as never, { shouldDirty: true, shouldValidate: true });
    }
  }

  /** Marks the focused field as touched, so that its error is shown. */
  function touchFocusedField() {
    const field = document.activeElement;
    const name = (field instanceof HTMLInputElement && field.value && field.name) as FieldPath<Fields>;
    if (name && getValues(name) !== undefined) setValue(name, getValues(name), { shouldTouch: true });
  }

  return {
    ...form,
    getError,
    /** Props of a field. `rule` returns an error message, or `false` for an error without one. */
    field: (name: FieldPath<Fields>, rule?: Rule) => ({
      ...register(name, { validate: rule as never }),
      error: getError(name),
    }),
    /** Props of the `form` element. `onAttempt` runs on each submit, even with invalid fields. */
    getFormProps: (send: (values: Fields, form: HTMLFormElement) => unknown, onAttempt?: () => void) => ({
      noValidate: true,
      onInput({ currentTarget }: FormEvent<HTMLFormElement>) {
        queueMicrotask(() => readAutofilledFields(currentTarget));
      },
      onSubmit(event: FormEvent<HTMLFormElement>) {
        const element = event.currentTarget;
        onAttempt?.();
        readAutofilledFields(element);
        touchFocusedField();
        void handleSubmit(
          (submitted) => send(submitted, element),
          () => focusFirstInvalid(element, getFieldState),
        )(event);
      },
    }),
  };
}
