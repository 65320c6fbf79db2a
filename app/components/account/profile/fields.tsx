import { observer } from 'mobx-react-lite';
import { createContext, type ReactNode, use } from 'react';
import { type FieldPath, useFormContext } from 'react-hook-form';
import { SectionTitle } from '../../../shared/kit/SectionTitle';
import { Select } from '../../../shared/kit/Select';
import { TextField, type TextFieldProps } from '../../../shared/kit/TextField';
import { values } from '../../../shared/records/addressLists';
import { useServices } from '../../../shell/services';
import type { ProfileForm } from './profileForm';
import { texts } from './texts';

/** What is wrong, by the names of the fields. It shows at once: the profile may be incomplete from before. */
export const ProfileErrors = createContext<Record<string, string | undefined>>({});

export const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <section>
    <SectionTitle text={title} />
    {children}
  </section>
);

type Field = { name: FieldPath<ProfileForm> };

/** Nobody is asked to fill in what is locked. */
export function ProfileField({ name, ...field }: TextFieldProps & Field) {
  const { register } = useFormContext<ProfileForm>();
  const error = use(ProfileErrors)[name];
  return <TextField error={field.disabled ? undefined : error} {...field} {...register(name)} />;
}

export const ProvinceField = observer(function ProvinceField({
  name,
  ...field
}: Field & { disabled?: boolean; autoComplete: string }) {
  const { config } = useServices();
  const { register } = useFormContext<ProfileForm>();
  const options = values[config.provinceOptions].map(({ name: label, value }) => ({ label, value }));
  return <Select label={texts.province} placeholder="" options={options} {...field} {...register(name)} />;
});

/** Words that tell a field from others of its kind on the page. */
export const joinLabels = (...words: (string | false)[]) => words.filter(Boolean).join(' ');
