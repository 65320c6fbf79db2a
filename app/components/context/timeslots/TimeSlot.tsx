/*
 * Renders one timeslot row and decides whether it can be picked. The row itself holds the click
 * handler: a click on the inner select button bubbles up to it and reaches `onSelect` only if the
 * row is selectable. Selection, pending state and error come from the parent; the row itself just
 * remembers whether the reasons are unfolded. The fee is read from a field that depends on the
 * timeslot's source and fulfillment type, and appears only on available rows.
 */
import { observer } from 'mobx-react-lite';
import { useId, useState } from 'react';
import { Alert } from '../../../shared/kit/Alert';
import { Button } from '../../../shared/kit/Button';
import { formatCurrency } from '../../../shared/kit/currency';
import { VisuallyHidden } from '../../../shared/kit/VisuallyHidden';
import type { Timeslot, TimeslotEntry } from '../../../shared/records/store';
import { useServices } from '../../../shell/services';
import type { PickerTexts } from './pickerTexts';
import { isAvailable } from './timeslotEntry';
import { getMainLabel } from './timeslotLabels';
import './TimeSlot.css';

interface TimeSlotProps {
  entry: TimeslotEntry;
  texts: PickerTexts['timeSlot'];
  readOnly?: boolean;
  isSelected: boolean;
  /** True while the reservation request is pending. */
  isBusy: boolean;
  /** Message of a rejected reservation. */
  error?: string;
  onSelect: (entry: TimeslotEntry) => void;
}

/** List entry of a timeslot with time, fee and availability. */
export const TimeSlot = observer(function TimeSlot(props: TimeSlotProps) {
  const { entry, texts, readOnly, isSelected, isBusy, error, onSelect } = props;
  const services = useServices();
  const [showsReasons, setShowsReasons] = useState(false);
  const id = useId();
  const { timeslot } = entry;
  const { allow_alcohol, during_blackout, unavailability_reasons: reasons = [] } = timeslot;
  // A blackout is a reason by itself: with `during_blackout` set and no listed reasons, the
  // details still show one line.
  const hasReasons = Boolean(during_blackout) || reasons.length > 0;
  const isUnavailable = hasReasons || !isAvailable(entry);
  const label = getMainLabel(entry, { showDate: false }, services);
  // An error blocks the row until the parent withdraws it. Rows with reasons are never selectable,
  // so a click on the details toggle, which bubbles up to the row too, can't start a reservation.
  const isSelectable = !readOnly && !isUnavailable && !isBusy && !error;
  return (
    // biome-ignore lint/a11y/useKeyWithClickEvents: the button handles keys, and its click event bubbles up to here
    <li
      className="time-slot"
      tabIndex={-1}
      data-selected={isSelected || undefined}
      data-selectable={isSelectable || undefined}
      onClick={() => isSelectable && onSelect(entry)}
    >
      <div>
        <b>{label}</b>
        {/* `null` means unknown. */}
        {!allow_alcohol && allow_alcohol !== null && <small id={`${id}-alcohol`}>{texts.noAlcohol}</small>}
        {timeslot.polytype === 'asap' && <small>{texts.highDemand}</small>}
        {hasReasons && (
          <Button
            variant="link"
            size="small"
            aria-expanded={showsReasons}
            onClick={() => setShowsReasons(!showsReasons)}
          >
            {showsReasons ? texts.hideDetail : texts.showDetail}
          </Button>
        )}
        {!isUnavailable && <Fee id={`${id}-fee`} timeslot={timeslot} texts={texts} />}
      </div>
      {isUnavailable ? (
        <span className="time-slot-unavailable">{texts.unavailable}</span>
      ) : (
        !readOnly && (
          <Button
            variant={isSelected ? 'filled' : 'outline'}
            size="small"
            aria-label={`${isSelected ? texts.selected : texts.select} ${label}`}
            aria-describedby={`${id}-alcohol ${id}-fee`}
            aria-current={isSelected || undefined}
            loading={isBusy && !error}
            disabled={Boolean(error)}
          >
            {isSelected ? texts.selected : texts.select}
          </Button>
        )
      )}
      {error && (
        <Alert type="error" smallText live>
          {error}
        </Alert>
      )}
      {hasReasons && showsReasons && (
        <ul>
          {reasons.map((reason) => (
            <li key={reason}>{reason}</li>
          ))}
          {during_blackout && <li>{texts.blackoutUnavailableReason}</li>}
        </ul>
      )}
    </li>
  );
});

/** Field with the shopper's fee, by source and fulfillment type. */
const TIMESLOT_FEE_FIELDS = {
  tl_timeslot: { delivery: 'delivery_fee', pickup: 'delivery_fee' },
  internal: { delivery: 'delivery_fee', pickup: 'shop_fee' },
  DEFAULT: { delivery: 'shop_fee', pickup: 'shop_fee' },
} as const;

interface FeeProps {
  id: string;
  timeslot: Timeslot;
  texts: PickerTexts['timeSlot'];
}

/**
 * The configured text wins over the free label: if `enabled` is set and `value` is 0, a fee of 0
 * shows `text`.
 */
const Fee = observer(function Fee({ id, timeslot, texts }: FeeProps) {
  const { enabled, text, value } = useServices().config.shopperFeeTextChange;
  const { fulfillment_type, is_free, source } = timeslot;
  const fields = TIMESLOT_FEE_FIELDS[source] ?? TIMESLOT_FEE_FIELDS.DEFAULT;
  // For source `internal` and type `pickup` the field is `shop_fee`, so '4.95' there becomes 4.95.
  // A missing field gives NaN.
  const amount = Number(timeslot[fields[fulfillment_type] ?? 'shop_fee']);
  // Without a finite amount the fee is left out, because `!amount` below is true for NaN as well
  // and would show it as free. A timeslot marked as free needs no amount.
  if (!is_free && !Number.isFinite(amount)) return null;
  return (
    <span id={id} className="time-slot-fee">
      <VisuallyHidden>{fulfillment_type === 'delivery' ? texts.deliveryFeeLabel : texts.shopFeeLabel} </VisuallyHidden>
      {enabled && amount === value ? text : is_free || !amount ? texts.free : formatCurrency(amount)}
    </span>
  );
});
