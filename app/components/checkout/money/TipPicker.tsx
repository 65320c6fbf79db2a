/*
 * Offers percentages and a custom amount, which exclude each other, and passes both to `saveTip`.
 * A percentage is saved at once, a typed amount after a pause or when the field loses focus. Both
 * ways first clear the shared typing timer, so a waiting amount can't overwrite a later choice.
 * What is selected is derived from the cart, with local state covering only the time before the
 * cart has the answer.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { RadioGroup } from '../../../shared/kit/RadioGroup';
import { TextField } from '../../../shared/kit/TextField';
import { useServices } from '../../../shell/services';
import { texts } from './texts';
import { getTipPercents, isTipValid, MAX_TIP_AMOUNT, saveTip, type TipFields, type TipSelection } from './tips';

interface TipPickerProps {
  tipIsValidCallback: (checked: { isValid: boolean }) => void;
  onTipApplied: () => void;
}

/** Value of the "Custom Amount" option. */
const CUSTOM_OPTION = -1;
/** In milliseconds after the last key press. */
const TYPING_DELAY = 1000;

/** Lets the shopper choose a tip. Saves every change. */
export const TipPicker = observer(function TipPicker({ tipIsValidCallback, onTipApplied }: TipPickerProps) {
  const services = useServices();
  const { cartService, config } = services;
  const { tip_percent, tip_total } = cartService.fields ?? { tip_percent: null, tip_total: null };
  /**
   * True from selecting "Custom Amount" until an amount is entered. The cart keeps the previous percentage until then.
   */
  const [isCustom, setCustom] = useState(false);
  // `undefined` means that the field shows the cart's amount. An empty string is different: the
  // shopper has cleared the field.
  const [input, setInput] = useState<string>();
  const percent = isCustom ? CUSTOM_OPTION : readPercent(tip_percent);
  // The detour through `Number` drops trailing zeros: "5.00" is shown as "5".
  const amount = input ?? (tip_total == null ? '' : String(Number(tip_total)));
  const [error, setError] = useState('');
  const field = useRef<HTMLDivElement>(null);
  // Set only while a typed amount waits to be saved. The blur handler relies on that, so it
  // doesn't save the same amount twice.
  const typingTimer = useRef<ReturnType<typeof setTimeout>>(undefined);

  function stopTyping() {
    clearTimeout(typingTimer.current);
    typingTimer.current = undefined;
  }

  const save = (fields: Partial<TipFields>, tip: TipSelection) => void saveTip(services, fields, tip, onTipApplied);

  function tipChangedPercent(option: number) {
    stopTyping();
    setCustom(option === CUSTOM_OPTION);
    setInput(undefined);
    setError('');
    tipIsValidCallback({ isValid: true });
    if (option === CUSTOM_OPTION) {
      // Deferred because the text field is rendered only after the state change above.
      setTimeout(() => {
        const element = field.current?.querySelector<HTMLInputElement>('.tip-number-value input');
        element?.focus();
        // Typing replaces the current amount.
        element?.select();
      });
    }
    // 15 gives only `tip_percent: 15`, while 0 also sets the total to "0". The custom option
    // changes no cart field yet.
    const fields = option === CUSTOM_OPTION ? {} : { tip_percent: option, ...(!option && { tip_total: '0' }) };
    save(fields, { option, customAmount: null });
  }

  function tipChangedValue(value: string) {
    stopTyping();
    const isValid = isTipValid(Number(value));
    setError(isValid ? '' : texts.tipErrorMsg);
    tipIsValidCallback({ isValid });
    // A rejected amount is passed on as 0, with the error shown beside it.
    const customAmount = isValid ? Number(value) : 0;
    // Custom stays selected all the same: the percentage is saved as null, which `readPercent`
    // maps to that option.
    setCustom(false);
    // A cleared field stays empty instead of jumping to the "0" that is saved for it.
    setInput(value ? undefined : value);
    save({ tip_percent: null, tip_total: String(customAmount) }, { option: 'value', customAmount });
  }

  function handleInput(value: string) {
    setInput(value);
    clearTimeout(typingTimer.current);
    typingTimer.current = setTimeout(() => tipChangedValue(value), TYPING_DELAY);
  }

  /** Applies the default tip if the cart has none. */
  const applyDefaultTip = useEffectEvent(() => {
    // A tip of 0 counts as chosen, so the default doesn't replace it. A static default goes before
    // a percentage.
    if (!cartService.fields || tip_percent != null || tip_total != null) return;
    if (config.defaultStaticTip !== null) tipChangedValue(String(config.defaultStaticTip));
    else if (config.tipDefault !== null && cartService.isTippingEnabled()) tipChangedPercent(config.tipDefault);
  });
  useEffect(() => {
    applyDefaultTip();
    return () => clearTimeout(typingTimer.current);
  }, []);

  const options = getTipPercents(services).map((value) => ({ value, label: `${value}%` }));
  return (
    <div ref={field} className="tip-picker">
      <RadioGroup
        legend={texts.tip}
        hideLegend
        direction="row"
        options={[...options, { value: CUSTOM_OPTION, label: texts.customAmount }]}
        value={percent}
        onChange={tipChangedPercent}
      />
      {percent === CUSTOM_OPTION && (
        <TextField
          label={`${texts.tip} ${texts.customAmount}`}
          hideLabel
          className="tip-number-value"
          inputMode="decimal"
          max={MAX_TIP_AMOUNT}
          value={amount}
          error={error}
          onChange={(event) => handleInput(event.target.value)}
          onBlur={() => typingTimer.current && tipChangedValue(amount)}
        />
      )}
    </div>
  );
});

/**
 * "15.00" gives 15. Null becomes the text "null", which isn't a number, and so selects the custom
 * option.
 */
const readPercent = (percent?: string | number | null) => {
  const number = Number.parseInt(String(percent), 10);
  return Number.isNaN(number) ? CUSTOM_OPTION : number;
};
