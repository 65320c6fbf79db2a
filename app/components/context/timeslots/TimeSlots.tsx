/*
 * Shows the timeslots of one day and lets the shopper move between days and pages of days, filter
 * the list and expand it. Each render derives the day, page, filtered list and rows, in that
 * order, from the summarized list and the local state. A click in a row runs `select`, which marks
 * the row as busy and waits for the parent's promise. The parent owns the list, the reservation
 * and the error; the chosen day, the filter and the expansion live here.
 */
import { observer } from 'mobx-react-lite';
import { type ComponentProps, useEffect, useMemo, useRef, useState } from 'react';
import { Alert } from '../../../shared/kit/Alert';
import { Button } from '../../../shared/kit/Button';
import { Checkbox } from '../../../shared/kit/Checkbox';
import { Heading } from '../../../shared/kit/Text';
import { BREAKPOINTS, useMediaQuery } from '../../../shared/kit/useMediaQuery';
import type { TimeslotEntry } from '../../../shared/records/store';
import {
  DAYS_ON_PAGE,
  firstAvailableDay,
  getDaysOnPage,
  getEntriesOfDay,
  getInitialDay,
  INITIAL_ROWS,
  summarize,
} from './days';
import { type PickerTextOverrides, pickerTexts } from './pickerTexts';
import { TimeSlot } from './TimeSlot';
import { TimeSlotDays } from './TimeSlotDays';
import { TimeSlotsLoading } from './TimeSlotsLoading';
import { getUniqIdFromTimeSlot, isAvailable, isEqualTimeSlot } from './timeslotEntry';
import './TimeSlots.css';

/** A rejected reservation. The message is shown at the rejected timeslot or, if that is not listed, above the list. */
export interface TimeslotError {
  message: string;
  payload?: { invalid_params?: { timeslot?: TimeslotEntry } };
}

export interface TimeSlotsProps extends Omit<ComponentProps<'div'>, 'onError'> {
  timeSlots: readonly TimeslotEntry[];
  /** The row shows a loading indicator until the promise settles. */
  onTimeSlotSelected: (entry: TimeslotEntry) => Promise<void> | void;
  onDaySelected?: (day: string) => void;
  onWeekChanged?: (change: { currentPage: number; newPage: number }) => void;
  /** Click on the button that replaces an empty list. */
  onGoToCart: () => void;
  /** The reserved timeslot. */
  selectedTimeSlot?: TimeslotEntry | null;
  i18n?: PickerTextOverrides;
  readOnly?: boolean;
  error?: TimeslotError;
  alwaysShowAvailabilityCheckbox?: boolean;
  /** Shows the checkbox if a day has at least this many unavailable timeslots. */
  availabilityCheckboxThreshold?: number;
  isLoading?: boolean;
  hasRxItem?: boolean;
}

/** Timeslot picker with a tab for each day. */
export const TimeSlots = observer(function TimeSlots({
  timeSlots,
  onTimeSlotSelected,
  onDaySelected,
  onWeekChanged,
  onGoToCart,
  selectedTimeSlot,
  i18n,
  readOnly,
  error,
  alwaysShowAvailabilityCheckbox = false,
  availabilityCheckboxThreshold = 0,
  isLoading,
  hasRxItem,
  className = '',
  ...root
}: TimeSlotsProps) {
  const texts = pickerTexts(i18n);
  // Recomputed only if the array itself changes, so a parent that builds a new array for each
  // render loses the benefit.
  const summary = useMemo(() => summarize(timeSlots), [timeSlots]);
  const { days, maxUnavailable, unavailableDays } = summary;
  const [chosenDay, setChosenDay] = useState<string>();
  const [onlyAvailable, setOnlyAvailable] = useState(true);
  const [isExpanded, setExpanded] = useState(false);
  /** Key of the selected row while its request is pending. */
  const [busyRow, setBusyRow] = useState<string>();
  const showsAllDays = !useMediaQuery(BREAKPOINTS.small);
  const panel = useRef<HTMLDivElement>(null);
  // Expanding removes the button that was clicked, so the focus moves to the first row that was
  // hidden before, at index `INITIAL_ROWS`. This must be an effect, because that row exists only
  // after the render.
  useEffect(() => {
    if (isExpanded) panel.current?.querySelectorAll<HTMLElement>('.time-slot')[INITIAL_ROWS]?.focus();
  }, [isExpanded]);

  // Hooks must stay above these early returns, since React needs the same hooks in each render.
  if (isLoading) return <TimeSlotsLoading hasCheckbox={alwaysShowAvailabilityCheckbox} />;
  if (!timeSlots.length)
    return (
      <div {...root} className={`time-slots ${className}`}>
        <Heading level={3} look={2}>
          {texts.noTimeslotAvailable}
        </Heading>
        <Alert type="warning">
          <p>{texts.noTimeslotsAvailableMessage}</p>
          <Button onClick={onGoToCart}>{texts.goToCart}</Button>
        </Alert>
      </div>
    );

  // Keeps the selected day if a new list still contains it.
  const day = chosenDay && days.includes(chosenDay) ? chosenDay : getInitialDay(summary, timeSlots, selectedTimeSlot);
  // Setting state while rendering makes React repeat the render at once with the valid day. The
  // repeat finds the same day again, which ends the loop.
  if (day !== chosenDay) setChosenDay(day);
  // Pages start at 1: if a page held 7 days, the day at index 9 would be on page floor(9 / 7) + 1
  // = 2.
  const page = Math.floor(days.indexOf(day ?? '') / DAYS_ON_PAGE) + 1;
  const lastPage = Math.ceil(days.length / DAYS_ON_PAGE);
  // A threshold of 0 turns the second rule off. With a threshold of 3, a day with 3 unavailable
  // timeslots brings up the checkbox, one with 2 doesn't.
  const hasCheckbox =
    alwaysShowAvailabilityCheckbox ||
    (availabilityCheckboxThreshold > 0 && maxUnavailable >= availabilityCheckboxThreshold);
  // `onlyAvailable` starts as true, so the filter must depend on the checkbox as well: without it,
  // shoppers couldn't bring the unavailable timeslots back.
  const listed = hasCheckbox && onlyAvailable ? timeSlots.filter(isAvailable) : timeSlots;
  const dayEntries = getEntriesOfDay(listed, day);
  const shown = isExpanded ? dayEntries : dayEntries.slice(0, INITIAL_ROWS);
  const isSoon = ({ timeslot }: TimeslotEntry) => Boolean(timeslot.within_hours);
  // Puts timeslots with `within_hours` first and keeps the order otherwise: A, B (soon), C becomes
  // B, A, C. The cut to `INITIAL_ROWS` happens before, so a soon one beyond it stays hidden until
  // the list is expanded.
  const rows = [...shown.filter(isSoon), ...shown.filter((entry) => !isSoon(entry))];
  const rejectedEntry = error?.payload?.invalid_params?.timeslot;
  // Searches the filtered list of all days, not just the open day.
  const isRejectedEntryListed = listed.some((entry) => isEqualTimeSlot(entry, rejectedEntry));

  function showDay(target: string) {
    // Collapsing here also lets the next expansion trigger the focus effect again.
    setExpanded(false);
    setChosenDay(target);
  }
  function showPage(newPage: number) {
    showDay(firstAvailableDay(summary, newPage) ?? '');
    // The clicked button becomes disabled and would lose the focus.
    if (newPage === 1 || newPage === lastPage) panel.current?.focus({ preventScroll: true });
    // `page` still has the value from the render that drew the buttons, so it names the page being
    // left.
    onWeekChanged?.({ currentPage: page, newPage });
  }
  async function select(entry: TimeslotEntry) {
    const row = getUniqIdFromTimeSlot(entry);
    setBusyRow(row);
    try {
      await onTimeSlotSelected(entry);
    } finally {
      // Clears the mark only if it still belongs to this row: if A is pending and the shopper
      // selects B, the end of A's request must not remove B's indicator.
      setBusyRow((busy) => (busy === row ? undefined : busy));
    }
  }

  return (
    <div {...root} className={`time-slots ${className}`}>
      {hasRxItem && <Alert type="warning">{texts.rxWarning}</Alert>}
      {error && !isRejectedEntryListed && (
        <Alert type="error" live>
          {error.message}
        </Alert>
      )}
      <div className="time-slots-title">
        {hasCheckbox && (
          <Checkbox
            checked={onlyAvailable}
            onChange={({ target }) => setOnlyAvailable(target.checked)}
            labelText={texts.availabilityCheckboxLabel}
          />
        )}
        {!showsAllDays && lastPage > 1 && <WeekButtons {...{ texts, page, lastPage }} onChange={showPage} />}
      </div>
      <TimeSlotDays
        days={showsAllDays ? days : getDaysOnPage(days, page)}
        selected={day}
        unavailableDays={unavailableDays}
        texts={texts}
        onSelect={(target) => {
          showDay(target);
          // Reports only days picked from the tabs; paging calls `onWeekChanged` instead.
          onDaySelected?.(target);
        }}
        onEnter={() => panel.current?.focus()}
      />
      <div
        ref={panel}
        role="tabpanel"
        id={`timeslots-${day}`}
        aria-labelledby={`reservation-select-day-${day}`}
        tabIndex={-1}
      >
        <ul data-timetable={readOnly || undefined}>
          {rows.map((entry) => (
            <TimeSlot
              key={getUniqIdFromTimeSlot(entry)}
              entry={entry}
              texts={texts.timeSlot}
              readOnly={readOnly}
              isSelected={isEqualTimeSlot(entry, selectedTimeSlot)}
              isBusy={busyRow === getUniqIdFromTimeSlot(entry)}
              error={isEqualTimeSlot(entry, rejectedEntry) ? error?.message : undefined}
              onSelect={select}
            />
          ))}
          {!rows.length && <li>{texts.noTimeslotsForDayError}</li>}
        </ul>
      </div>
      {dayEntries.length > shown.length && (
        <Button variant="link" fullWidth iconAfter="icon-chevron-down" onClick={() => setExpanded(true)}>
          {texts.moreTimes}
        </Button>
      )}
    </div>
  );
});

interface WeekButtonsProps {
  texts: ReturnType<typeof pickerTexts>;
  page: number;
  lastPage: number;
  onChange: (page: number) => void;
}

/**
 * Each button is disabled at its end of the range, which keeps the reported page between 1 and
 * `lastPage`.
 */
function WeekButtons({ texts, page, lastPage, onChange }: WeekButtonsProps) {
  const button = { variant: 'plain', size: 'small' } as const;
  return (
    <nav aria-label={texts.changeWeek}>
      <Button {...button} iconBefore="icon-chevron-left" disabled={page === 1} onClick={() => onChange(page - 1)}>
        {texts.previousWeek}
      </Button>
      <Button
        {...button}
        iconAfter="icon-chevron-right"
        disabled={page === lastPage}
        onClick={() => onChange(page + 1)}
      >
        {texts.nextWeek}
      </Button>
    </nav>
  );
}
