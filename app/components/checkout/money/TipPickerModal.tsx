/*
 * A link-style button opens a small dialog in which the shopper picks a percentage or types an
 * amount as the tip. The dialog reads its starting choice once from the cart, or from the
 * configured default, and keeps edits in local state. The cart is not touched until Apply hands
 * the choice to `saveTip`. A successful save closes the dialog and then tells the opener; a save
 * that reports failure leaves it open with an error.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { CheckoutAnalytics } from '../../../analytics/flows/checkoutAnalytics';
import { Alert } from '../../../shared/kit/Alert';
import { Button } from '../../../shared/kit/Button';
import { Radio } from '../../../shared/kit/Checkbox';
import { formatCurrency } from '../../../shared/kit/currency';
import { DialogBody, DialogButtons, DialogHeader } from '../../../shared/kit/Dialog';
import { TextField } from '../../../shared/kit/TextField';
import { Markup } from '../../../shared/markup/Markup';
import type { DialogProps } from '../../../shared/modals/modals';
import { type Services, useServices } from '../../../shell/services';
import './TipPickerModal.css';
import { texts } from './texts';
import {
  CUSTOM_TIP_OPTION,
  getTipAmount,
  getTipPercents,
  isTipValid,
  MAX_TIP_AMOUNT,
  saveTip,
  type TipSelection,
} from './tips';

interface TipPickerModalProps {
  /**
   * Serves as the visible text and as the start of the accessible name, so "Change" is announced
   * as "Change Tip".
   */
  label: string;
  /** "pickup" or "delivery" */
  fulfillmentType: string;
  /**
   * Called after a successful save, once the dialog has been closed; dismissing the dialog doesn't
   * call it.
   */
  onTipApplied: () => void;
}

/** Button that opens the tip dialog. */
export const TipPickerModal = observer(function TipPickerModal({
  label,
  fulfillmentType,
  onTipApplied,
}: TipPickerModalProps) {
  const { modals } = useServices();
  const open = () =>
    modals.open(
      () => TipDialog,
      { fulfillmentType, onTipApplied },
      { keyboard: false, backdrop: 'static', label: texts.tips, size: 'sm' },
    );
  return (
    <Button variant="link" aria-label={`${label} ${texts.tip}`} onClick={open}>
      {label}
    </Button>
  );
});

/** Tip of the cart, or the default tip. */
function getInitialTip({ cartService, config }: Services): TipSelection {
  // The percentage must be checked before the total. Applying 0% stores a percentage and a total
  // of 0, and the reverse order would reopen that choice as a custom amount.
  const { tip_percent, tip_total } = cartService.fields ?? {};
  if (tip_percent != null) return { option: String(tip_percent), customAmount: null };
  if (tip_total != null) return { option: CUSTOM_TIP_OPTION, customAmount: Number(tip_total) };
  // A default of null has to stay null. `String(null)` would give the text "null", which Apply
  // would then send as a percentage.
  return { option: config.tipDefault === null ? null : String(config.tipDefault), customAmount: null };
}

const TipDialog = observer(function TipDialog({
  fulfillmentType,
  onTipApplied,
  close,
  dismiss,
}: DialogProps & Omit<TipPickerModalProps, 'label'>) {
  const services = useServices();
  const { config, get, mobileService } = services;
  // The lazy initializer takes one snapshot per opening. Later cart changes don't overwrite the
  // shopper's edits, and the stable object doesn't make the analytics effect run again.
  const [initial] = useState(() => getInitialTip(services));
  const [option, setOption] = useState(initial.option);
  // Holds the raw text, so partial input such as "3." survives a render. A stored amount of 0
  // becomes an empty field.
  const [amount, setAmount] = useState(String(initial.customAmount || ''));
  const [error, setError] = useState('');
  const [isSaving, setSaving] = useState(false);
  useEffect(() => get(CheckoutAnalytics).viewTipOptions({ tip: initial }), [get, initial]);

  const isCustom = option === CUSTOM_TIP_OPTION;
  const isValid = !isCustom || isTipValid(Number(amount));
  const minimum = config.tipCalculationMinimum;
  // A minimum of null turns the filter off. With a minimum of 1, a percentage worth 0.65 is
  // dropped and one worth 1.00 stays. Zero percent is exempt, because its amount would fail any
  // positive minimum.
  const isOffered = (percent: number) => !percent || minimum === null || getTipAmount(services, percent) >= minimum;
  const getLabel = (percent: number) =>
    percent ? `${percent}% (${formatCurrency(getTipAmount(services, percent))})` : texts.zeroTipLabel;
  const choices = [
    ...getTipPercents(services)
      .filter(isOffered)
      .map((percent) => ({ value: String(percent), label: getLabel(percent) })),
    { value: CUSTOM_TIP_OPTION, label: texts.otherAmount },
  ];

  // The Apply button stays enabled for an invalid amount, so validity has to be checked here, for
  // clicks as well as for the Enter key.
  async function applyTip() {
    if (!isValid) return setError(texts.tipErrorMsg);
    setSaving(true);
    const customAmount = isCustom ? Number(amount) : null;
    // A choice of "15" sends just the percentage. "0" also sends a total of "0", and so does a
    // choice of null, which clears the tip. A custom amount sends a percentage of null, so that
    // `getInitialTip` finds the total next time.
    const fields = isCustom
      ? { tip_percent: null, tip_total: String(customAmount) }
      : { tip_percent: option, ...(!Number(option) && { tip_total: '0' }) };
    // Passed to `saveTip` instead of being run after the await, so that a retried request can
    // still finish the job, even when the dialog has been dismissed meanwhile.
    const onSaved = () => {
      close();
      onTipApplied();
    };
    // After a success `isSaving` stays true, which keeps Enter from sending the tip again. A
    // failure resets it so that the shopper can try once more.
    if (await saveTip(services, fields, { option, customAmount }, onSaved)) return;
    setError(texts.defaultErrorMessage);
    setSaving(false);
  }

  const title = fulfillmentType === 'pickup' ? texts.tipPickup : texts.tipDelivery;
  return (
    <>
      {mobileService.isMobile ? (
        <DialogHeader onBack={() => dismiss()}>{texts.tips}</DialogHeader>
      ) : (
        <DialogHeader onClose={() => dismiss()}>{title}</DialogHeader>
      )}
      <DialogBody className="tip-window">
        {mobileService.isMobile && <h2>{title}</h2>}
        <Markup html={texts.tipsFormDescriptions[fulfillmentType] ?? texts.tipsFormDescriptions.default} />
        {error && (
          <Alert type="error" live>
            {error}
          </Alert>
        )}
        <fieldset>
          <legend className="visually-hidden">{texts.aria.amountToTip}</legend>
          {choices.map(({ value, label }) => (
            <Radio
              key={value}
              id={`tip-${value}`}
              name="tipPercentage"
              labelText={label}
              checked={value === option}
              onChange={() => setOption(value)}
            />
          ))}
          {isCustom && (
            <TextField
              label={[texts.aria.customTipAmount, !isValid && texts.tipErrorMsg].filter(Boolean).join('. ')}
              hideLabel
              inputMode="decimal"
              autoFocus={initial.option !== CUSTOM_TIP_OPTION}
              max={MAX_TIP_AMOUNT}
              value={amount}
              error={!isValid}
              onChange={(event) => setAmount(event.target.value)}
              onKeyDown={(event) => event.key === 'Enter' && !isSaving && void applyTip()}
            />
          )}
        </fieldset>
      </DialogBody>
      <DialogButtons>
        <Button fullWidth loading={isSaving} onClick={applyTip}>
          {texts.apply}
        </Button>
      </DialogButtons>
    </>
  );
});
