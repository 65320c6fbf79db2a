/*
 * Lays a weight select over the content it wraps. The button object supplies the options, quantity
 * and name and receives the chosen weight, so no selection is stored here.
 */
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { OverlaySelect } from '../../../shared/kit/Select';
import { getSelectedWeight } from './orderWeightOptions';
import { texts } from './texts';
import type { CartButton } from './useCartButton';

/** Weight select that covers its children. */
export const WeightSelect = observer(function WeightSelect({
  button,
  children,
}: {
  button: CartButton;
  children: ReactNode;
}) {
  // The event delivers the weight as a string, while selectWeight is given a number.
  return (
    <OverlaySelect
      id={`add-to-cart-button-cart-service-select-item-weight-${button.idSuffix}`}
      aria-label={`${texts.aria.updateWeight} ${button.name}`}
      options={button.weights}
      placeholder={texts.selectWeight}
      value={getSelectedWeight(button.weights, button.quantity)}
      onChange={(event) => button.selectWeight(Number(event.target.value))}
    >
      {children}
    </OverlaySelect>
  );
});
