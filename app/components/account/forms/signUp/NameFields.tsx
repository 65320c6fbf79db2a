/*
 * Renders the first and last name inputs and builds the validation rule they share. Where the
 * values end up depends on the settings: inside `delivery_address` if the address is collected,
 * otherwise at the top level of the form.
 */
import { observer } from 'mobx-react-lite';
import { matchesPattern } from '../../../../shared/forms/patterns';
import { TextField } from '../../../../shared/kit/TextField';
import { useServices } from '../../../../shell/services';
import { texts } from '../texts';
import type { SignUp } from './useSignUp';

/** Shown at the top of the form, or with the address if that is collected. */
export const NameFields = observer(function NameFields({ signUp }: { signUp: SignUp }) {
  const { config } = useServices();
  const { maxNameLength, namePattern, requireNameDuringRegistration: required } = config;
  const { aria, firstName, lastName, requiredForm } = texts;
  const isInAddress = config.collectAddressDuringRegistration;

  // Builds a rule from three messages. The rule returns true to accept, a text to reject with that
  // message, or false to reject without one.
  const rule = (missing: string, tooLong: string, wrong: string) => (name: string) => {
    if (!name) return !required || missing;
    // The legacy form checks only that a required name is present; length and pattern count for
    // the improved form alone.
    if (signUp.isLegacy) return true;
    // An optional name that breaks a rule is still rejected, but silently. With a limit of 20, a
    // name of 21 characters gives the `tooLong` text if names are required and false if not.
    const ifRequired = (text: string) => required && text;
    if (name.length > maxNameLength) return ifRequired(tooLong);
    return matchesPattern(namePattern, name) || ifRequired(wrong);
  };
  return (
    <div className="account-form-row">
      <TextField
        {...signUp.getLabelProps(firstName, required, aria.firstName)}
        maxLength={maxNameLength}
        autoComplete="given-name"
        {...signUp.form.field(
          isInAddress ? 'delivery_address.first_name' : 'first_name',
          rule(requiredForm.firstName, requiredForm.firstNameMaxLength, requiredForm.firstNamePattern),
        )}
      />
      <TextField
        {...signUp.getLabelProps(lastName, required, aria.lastName)}
        maxLength={maxNameLength}
        autoComplete="family-name"
        {...signUp.form.field(
          isInAddress ? 'delivery_address.last_name' : 'last_name',
          rule(requiredForm.lastName, requiredForm.lastNameMaxLength, requiredForm.lastNamePattern),
        )}
      />
    </div>
  );
});
