/*
 * Provides the parts from which the profile sections are built: a titled section, and text and
 * province fields that are bound to the form context. A text field uses one name both to register
 * itself and to look up its message in `ProfileErrors`.
 */
import { observer } from 'mobx-react-lite';
import { createContext, type ReactNode, use } from 'react';
import { type FieldPath, useFormContext } from 'react-hook-form';
import { SectionTitle } from '../../../shared/kit/SectionTitle';
import { Select } from '../../../shared/kit/Select';
import { TextField, type TextFieldProps } from '../../../shared/kit/TextField';
import { values } from '../../../shared/records/addressLists';
import { useServices } from '../../../shell/services';
import type { ProfileValues } from './profileValues';
import { texts } from './texts';

/** Error messages by field name. Shown at once, because a saved profile may be incomplete. */
export const ProfileErrors = createContext<Record<string, string | undefined>>({});

export const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <section>
    <SectionTitle text={title} />
    {children}
  </section>
);

/**
 * Accepts only paths that exist in `ProfileValues`, so a misspelled name doesn't compile.
 */
type Field = { name: FieldPath<ProfileValues> };

/** Hides errors of disabled fields. */
export function ProfileField({ name, ...field }: TextFieldProps & Field) {
  const { register } = useFormContext<ProfileValues>();
  const error = use(ProfileErrors)[name];
  // `disabled` goes to the input but not to `register`, because React Hook Form sets the value of
  // a field disabled there to undefined.
  return <TextField error={field.disabled ? undefined : error} {...field} {...register(name)} />;
}

export const ProvinceField = observer(function ProvinceField({
  name,
  ...field
}: Field & { disabled?: boolean; autoComplete: string }) {
  const { config } = useServices();
  const { register } = useFormContext<ProfileValues>();
  // Renames `name` to `label`, which also avoids a clash with the field's own `name`.
  const options = values[config.provinceOptions].map(({ name: label, value }) => ({ label, value }));
  return <Select label={texts.province} placeholder="" options={options} {...field} {...register(name)} />;
});

/** Joins labels to an accessible name that is unique on the page. */
export const joinLabels = (...labels: (string | false)[]) => labels.filter(Boolean).join(' ');
