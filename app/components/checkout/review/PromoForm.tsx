/*
 * Binds a small form to the input kept in `PromoCodeValidationService`. Because the text lives in
 * the service and not in the component, `checkoutCartContinue` can apply a code that was typed but
 * never submitted.
 */
import { observer } from 'mobx-react-lite';
import { type FormEvent, useEffect } from 'react';
import { Button } from '../../../shared/kit/Button';
import { TextField } from '../../../shared/kit/TextField';
import { useServices } from '../../../shell/services';
import { PromoCodeValidationService } from '../promoCodes/promoCodeValidationService';
import { texts } from './texts';

/** Promo code field on the cart page. The continue button applies the code, too. Rejected codes stay in the field. */
export const PromoForm = observer(function PromoForm() {
  const validation = useServices().get(PromoCodeValidationService);
  const { isApplying, input } = validation;
  // Only the cleanup matters: it empties the shared input when the form goes away. Otherwise a
  // forgotten code would be applied by a later continue click.
  useEffect(() => () => validation.setInput(''), [validation]);

  function submit(event: FormEvent) {
    // Prevents the browser from submitting the form itself, which would reload the page.
    event.preventDefault();
    void validation.applyInput();
  }

  return (
    <form className="promo-form" onSubmit={submit}>
      <TextField
        size="small"
        label={texts.enterPromoCode}
        hideLabel
        placeholder={texts.enterPromoCode}
        autoCapitalize="characters"
        value={input}
        onChange={(event) => validation.setInput(event.target.value)}
      />
      {input && (
        <Button type="submit" size="small" loading={isApplying}>
          {texts.apply}
        </Button>
      )}
    </form>
  );
});
