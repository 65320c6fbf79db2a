import type { ReactNode } from 'react';
import { SelectOver } from '../../../shared/kit/Select';
import { useServices } from '../../../shell/services';
import { chosenWeight } from './orderWeightOptions';
import type { CartButton } from './useCartButton';

/** Chooses the weight of a product, over what the button shows. */
export function WeightSelect({ button, children }: { button: CartButton; children: ReactNode }) {
  const { lang } = useServices();
  return (
    <SelectOver
      id={`add-to-cart-button-cart-service-select-item-weight-${button.idEnd}`}
      aria-label={lang.aria.updateWeight}
      options={button.weights}
      placeholder={lang.values.selectWeight}
      value={chosenWeight(button.weights, button.quantity)}
      onChange={(event) => button.chooseWeight(Number(event.target.value))}
    >
      {children}
    </SelectOver>
  );
}
