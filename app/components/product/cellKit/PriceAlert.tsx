/*
 * Renders a toggle button for the price alert of one product, as an icon or as a labelled button.
 * The component keeps the visible state, while `useAlertToggle` talks to the alerts service and
 * remembers the id of the alert. A click changes the display first and sends the request
 * afterwards, so clicks can overlap and the hook has to put a deletion after the creation it
 * undoes.
 */
import { observer } from 'mobx-react-lite';
import { useRef, useState } from 'react';
import { CornerBadge } from '../../../shared/kit/Badge';
import { Button } from '../../../shared/kit/Button';
import { FontIcon, type IconClass } from '../../../shared/kit/Icon';
import { Tooltip } from '../../../shared/kit/Tooltip';
import { type Id, sameId } from '../../../shared/records/common';
import { useServices } from '../../../shell/services';
import { PriceAlertsService } from '../../account/priceAlerts/priceAlertsService';
import { texts as alertTexts } from '../../account/priceAlerts/texts';

interface PriceAlertProps {
  productId: Id;
  /** Without it, the alert is looked up in the shopper's alerts. */
  alertId?: Id;
  /**
   * 'button' is filled while the alert is set; 'button-badge' stays outlined and shows a checkmark
   * in its corner instead. 'icon' has the label only as tooltip and accessible name.
   */
  variant?: 'icon' | 'button' | 'button-badge';
  /** Initial value only: afterwards the component has its own state. */
  initialSelectedState?: boolean;
  fullWidth?: boolean;
  icon?: IconClass;
  i18n?: Partial<Record<'addPriceAlert' | 'removePriceAlert', string>>;
}

/** Toggles a price alert. Updates optimistically and reverts if the request fails. */
export const PriceAlert = observer(function PriceAlert(props: PriceAlertProps) {
  const { fullWidth, i18n, icon = 'icon-price-alert', initialSelectedState = false, variant = 'icon' } = props;
  const { addPriceAlert, removePriceAlert } = { ...alertTexts, ...i18n };
  const [isSelected, setSelected] = useState(initialSelectedState);
  const setAlert = useAlertToggle(props);

  async function toggle() {
    setSelected(!isSelected);
    // `isSelected` is the value from the render that was clicked, so a failure restores what was
    // shown before: false turns to true, the request fails, and it is false again.
    await setAlert(!isSelected).catch(() => setSelected(isSelected));
  }

  const label = isSelected ? removePriceAlert : addPriceAlert;
  const checkmark = isSelected && <FontIcon className="icon-checkmark" />;
  if (variant === 'icon')
    return (
      <Tooltip content={label} repeatsName>
        <Button className="kit-cell-icon" variant="link" round iconBefore={icon} aria-label={label} onClick={toggle}>
          {checkmark}
        </Button>
      </Tooltip>
    );
  const isFilled = variant === 'button' && isSelected;
  return (
    <CornerBadge content={variant === 'button-badge' && checkmark ? checkmark : undefined} color="primary">
      <Tooltip content={label} repeatsName>
        <Button
          className="kit-cell-alert"
          variant={isFilled ? 'filled' : 'outline'}
          fullWidth={fullWidth}
          iconBefore={icon}
          onClick={toggle}
        >
          {label}
        </Button>
      </Tooltip>
    </CornerBadge>
  );
});

/**
 * Returns a function that creates or deletes the alert. A deletion waits for a pending creation, which returns the id.
 */
function useAlertToggle({ alertId, productId }: PriceAlertProps) {
  const alerts = useServices().get(PriceAlertsService);
  // A ref, because each render returns a new toggle function and they all have to share the same
  // promise. `alertId` counts only on the first render; later changes of the prop are not picked
  // up.
  const savedAlertId = useRef<Promise<Id | undefined>>(Promise.resolve(alertId));

  // Searches all alerts of the shopper for this product; the result is undefined if there is none.
  const findAlertId = async () =>
    (await alerts.getAllPriceAlerts()).find(({ store_product }) => sameId(store_product?.id, productId))?.id;

  return async (isEnabled: boolean) => {
    if (isEnabled) {
      // Stored before it is awaited, so that a second click during the request finds the pending
      // promise and not an outdated id.
      savedAlertId.current = alerts.addPriceAlert(productId, true).then(({ id }) => id);
      await savedAlertId.current;
      return;
    }
    // A failed creation counts as having no id here, since its own toggle already handles the
    // error. The lookup then decides, and if it finds nothing either, there is nothing to delete.
    const id = (await savedAlertId.current.catch(() => undefined)) ?? (await findAlertId());
    if (id !== undefined) await alerts.deletePriceAlert(id, true);
  };
}
