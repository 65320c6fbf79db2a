/*
 * Renders month, day and year selects for one date owned by the parent. Every change derives a new
 * date from the current value and passes it to `onChange`, so there is no local state to keep in
 * step.
 */
import dayjs, { type Dayjs } from 'dayjs';
import { observer } from 'mobx-react-lite';
import { Select } from '../../../../shared/kit/Select';
import { texts } from '../texts';

interface GiftDateProps {
  value: Dayjs;
  error: string;
  onChange: (value: Dayjs) => void;
}

/**
 * Counts the current year: in 2025, the list runs from 2025 to 2034.
 */
const YEARS = 10;

/**
 * Builds consecutive numbers from `first`: (1, 3) gives 1, 2 and 3.
 */
const createNumberOptions = (first: number, count: number) =>
  Array.from({ length: count }, (_, index) => ({ value: first + index, label: String(first + index) }));

/**
 * Values run from 0 to 11, as `month()` of Day.js expects. The first day of the month exists in
 * all twelve, so no label can slip into the next month.
 */
const months = Array.from({ length: 12 }, (_, value) => ({
  value,
  label: dayjs(new Date(2000, value, 1)).format('MMMM'),
}));

/** Delivery date of a gift. If the selected month is too short for the day, uses its last day. */
export const GiftDate = observer(function GiftDate({ value, error, onChange }: GiftDateProps) {
  const { dateLabel, day, month, year } = texts.subscriptions.select.form;
  return (
    <fieldset className="subscription-date">
      <legend>{dateLabel}</legend>
      <Select
        label={month}
        hideLabel
        options={months}
        value={value.month()}
        onChange={({ target }) => onChange(value.month(Number(target.value)))}
      />
      <Select
        label={day}
        hideLabel
        options={createNumberOptions(1, value.daysInMonth())}
        value={value.date()}
        onChange={({ target }) => onChange(value.date(Number(target.value)))}
      />
      <Select
        label={year}
        hideLabel
        options={createNumberOptions(dayjs().year(), YEARS)}
        value={value.year()}
        onChange={({ target }) => onChange(value.year(Number(target.value)))}
      />
      <p role="alert">{error}</p>
    </fieldset>
  );
});
