/*
 * Renders the loyalty card number input, optionally behind a link button that shows and hides it.
 * The number itself lives in `signUp.form` under `loyalty_cards.0.card_number`, while the
 * component's own state holds only the visibility. Shop settings decide whether anything is
 * rendered and which length and pattern apply.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { matchesPattern } from '../../../../shared/forms/patterns';
import { getImageUrl } from '../../../../shared/images/assets';
import { Button } from '../../../../shared/kit/Button';
import { HelpTip } from '../../../../shared/kit/HelpTip';
import { TextField } from '../../../../shared/kit/TextField';
import { useServices } from '../../../../shell/services';
import { texts as cardTexts } from '../../../loyalty/page/texts';
import { texts } from '../texts';
import type { SignUp } from './useSignUp';

/** Number of an existing loyalty card. Hidden behind a button if the shop issues cards itself. */
export const LoyaltyCardField = observer(function LoyaltyCardField({ signUp }: { signUp: SignUp }) {
  const { config } = useServices();
  const isOnboarding = signUp.props.context === 'loyaltyRegister';
  // Only the `loyaltyRegister` context combined with shop-issued numbers makes the field
  // collapsible. In other cases there is no button and the field starts out visible.
  const isOptional = isOnboarding && config.hasKovraIssuedLoyaltyIds;
  // The initial value is read on the first render only, so a later change of `isOptional` doesn't
  // move the field. The hook has to stay above the early return below, because React needs the
  // same hooks in the same order on each render.
  const [isShown, setShown] = useState(!isOptional);
  if (!config.hasLoyalty || config.disableLoyaltyOnRegistrationPage) return null;
  const { alreadyHaveALoyaltyCard, dontHaveALoyaltyCard, loyaltyCard, loyaltyInputHelpText } = texts;
  // An empty placeholder text from the loyalty page falls back to the general label.
  const label = (isOnboarding && cardTexts.loyaltyCardPlaceholder) || loyaltyCard;

  /** Clears the number when the field is hidden. */
  function toggle() {
    // Without this reset, a number typed before hiding would still be submitted. The empty string
    // passes the field's rule, and `register` later drops card entries that have no number.
    if (isShown) signUp.form.setValue('loyalty_cards.0.card_number', '');
    setShown(!isShown);
  }

  return (
    <>
      {isOptional && (
        <Button variant="link" aria-expanded={isShown} onClick={toggle}>
          {isShown ? dontHaveALoyaltyCard : alreadyHaveALoyaltyCard}
        </Button>
      )}
      {isShown && (
        <div className="account-form-help">
          <TextField
            label={label}
            placeholder={label}
            help={loyaltyInputHelpText}
            inputMode="numeric"
            autoComplete="off"
            maxLength={config.loyaltyCardMaxLength ?? undefined}
            {...signUp.form.field(
              'loyalty_cards.0.card_number',
              (number) => !number || matchesPattern(config.loyaltyCardPattern, number),
            )}
          />
          {config.showRegistrationCardHelp && (
            <HelpTip label={texts.loyaltyCardNumberLocation}>
              <img
                src={getImageUrl('images/card-help.jpg')}
                alt={texts.loyaltyCardNumberLocation}
                title={texts.loyaltyCardNumberLocation}
                width="280"
                style={{ display: 'block', maxWidth: '100%' }}
              />
            </HelpTip>
          )}
        </div>
      )}
    </>
  );
});
