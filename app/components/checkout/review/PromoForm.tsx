import { observer } from 'mobx-react-lite';
import { type FormEvent, useState } from 'react';
import { Button } from '../../../shared/kit/Button';
import { TextField } from '../../../shared/kit/TextField';
import { useServices } from '../../../shell/services';
import { PromoCodeValidationService } from '../promoCodes/promoCodeValidationService';
import { texts } from './texts';

/** Takes a promo code on the page itself. One that is refused stays in the field. */
export const PromoForm = observer(function PromoForm() {
  const { cartService, errorModalService, get } = useServices();
  const [code, setCode] = useState('');
  const [isChecking, setChecking] = useState(false);

  async function addPromo(event: FormEvent) {
    event.preventDefault();
    const promo_code = code.trim();
    if (!promo_code || isChecking) return;
    setChecking(true);
    const validation = get(PromoCodeValidationService);
    const { offer, refusal } = await validation.checkIfValidPromoCode({ promo_code });
    setChecking(false);
    if (refusal) return errorModalService.open(refusal, texts.acknowledge).catch(() => {});
    if (!offer) return;
    validation.addToCart(promo_code, offer);
    setCode('');
    await cartService.sync();
  }

  return (
    <form className="promo-form" onSubmit={addPromo}>
      <TextField
        size="small"
        label={texts.enterPromoCode}
        hideLabel
        placeholder={texts.enterPromoCode}
        autoCapitalize="characters"
        value={code}
        onChange={(event) => setCode(event.target.value)}
      />
      {code && (
        <Button type="submit" size="small" loading={isChecking}>
          {texts.apply}
        </Button>
      )}
    </form>
  );
});
