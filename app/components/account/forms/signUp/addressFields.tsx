/*
 * Provides the city, province and postal code inputs used by address forms. Each registers itself
 * with the form in `signUp` and works out from the settings whether it is required, so a parent
 * only places it and adjusts its label, help or errors. The rules can reject a value without a
 * message, which blocks submission but shows no text.
 */
import { observer } from 'mobx-react-lite';
import { Controller } from 'react-hook-form';
import { ProvinceSelect } from '../../../../shared/forms/ProvinceSelect';
import { matchesPattern } from '../../../../shared/forms/patterns';
import { postalCodeInput } from '../../../../shared/forms/postalCode';
import { TextField, type TextFieldProps } from '../../../../shared/kit/TextField';
import { useServices } from '../../../../shell/services';
import { texts } from '../texts';
import type { SignUp } from './useSignUp';

export const CityField = observer(function CityField({ signUp }: { signUp: SignUp }) {
  const { formFieldMaxLengths, requireAddressDuringRegistration: required } = useServices().config;
  return (
    <TextField
      {...signUp.getLabelProps(texts.city, required)}
      autoComplete="address-level2"
      maxLength={formFieldMaxLengths.city ?? undefined}
      {...signUp.form.field('delivery_address.city', (city) => Boolean(city) || !required || texts.requiredForm.city)}
    />
  );
});

interface ProvinceFieldProps extends Pick<TextFieldProps, 'help'> {
  signUp: SignUp;
  label?: string;
}

/** Shows the error for a missing state only after blur. */
export const ProvinceField = observer(function ProvinceField({
  signUp,
  label = texts.province,
  help,
}: ProvinceFieldProps) {
  const { config } = useServices();
  const { requireAddressDuringRegistration: isAddressRequired, requireStateDuringRegistration } = config;
  // The state can be required even if the rest of the address is optional.
  const required = isAddressRequired || requireStateDuringRegistration;
  const { control, getError, formState, getFieldState } = signUp.form;
  // Passing `formState` subscribes the component to it, so it renders again once the field has
  // been touched.
  const { isTouched } = getFieldState('delivery_address.province', formState);
  // A missing state has three outcomes: accepted if not required, the province message if the
  // whole address is required, and false, so no message, if only the state is.
  return (
    <Controller
      control={control}
      name="delivery_address.province"
      rules={{ validate: (state) => Boolean(state) || !required || (isAddressRequired && texts.requiredForm.province) }}
      render={({ field }) => (
        <ProvinceSelect
          {...field}
          label={label}
          hideLabel={false}
          required={required}
          help={help}
          error={isTouched && getError(field.name)}
        />
      )}
    />
  );
});

interface PostalCodeFieldProps extends Pick<TextFieldProps, 'defaultValue' | 'help'> {
  signUp: SignUp;
  /**
   * Stores the code under `address` instead of the default `delivery_address.postal_code`.
   */
  name?: 'address';
  /** True if the location service doesn't know the postal code. */
  isNotFound?: boolean;
  /** Shows errors although the field is optional. */
  alwaysShowsErrors?: boolean;
}

export const PostalCodeField = observer(function PostalCodeField({
  signUp,
  name,
  isNotFound,
  alwaysShowsErrors,
  ...field
}: PostalCodeFieldProps) {
  const { config } = useServices();
  const required = config.requireAddressDuringRegistration || config.requirePostalCodeDuringRegistration;
  const { postalCode, requiredForm } = texts;
  // The caller's props are spread first, so the label, input settings and form binding that follow
  // win over props of the same name.
  return (
    <TextField
      {...field}
      {...signUp.getLabelProps(postalCode, required)}
      {...postalCodeInput(config)}
      {...signUp.form.field(name ?? 'delivery_address.postal_code', (code) => {
        // An entered code must match the pattern and be known to the location service. An empty
        // code counts as valid if optional, whatever `isNotFound` says.
        const isValid = code ? matchesPattern(config.postalCodePattern, code) && !isNotFound : !required;
        // A malformed optional code gives false, or the message with `alwaysShowsErrors`. The
        // final `|| false` matters because that prop may be undefined, and react-hook-form takes
        // an undefined result as valid.
        return isValid || ((required || alwaysShowsErrors) && requiredForm.postalCode) || false;
      })}
    />
  );
});
