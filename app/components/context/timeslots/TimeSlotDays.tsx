/*
 * Draws the day tabs and turns clicks and arrow keys into `onSelect` calls. The parent owns the
 * selected day; nothing is stored here. Only the selected tab is in the tab order, and the arrow
 * keys move focus and selection together within the days that are passed in.
 */
import { observer } from 'mobx-react-lite';
import type { KeyboardEvent, MouseEvent } from 'react';
import { ASAP } from './days';
import type { PickerTexts } from './pickerTexts';
import { formatDayOfTheMonth, formatDayOfTheWeek } from './timeslotLabels';

const STEPS: Record<string, number> = { ArrowUp: -1, ArrowLeft: -1, ArrowDown: 1, ArrowRight: 1 };

interface TimeSlotDaysProps {
  days: readonly string[];
  selected: string | undefined;
  unavailableDays: ReadonlySet<string>;
  texts: PickerTexts;
  onSelect: (day: string) => void;
  /** Called if a day is selected with Enter or Space: moves the focus to its timeslots. */
  onEnter: () => void;
}

/** Tabs for the days. The arrow keys stop at the first and last one. */
export const TimeSlotDays = observer(function TimeSlotDays({
  days,
  selected,
  unavailableDays,
  texts,
  onSelect,
  onEnter,
}: TimeSlotDaysProps) {
  function handleArrowKeys(event: KeyboardEvent<HTMLDivElement>) {
    const step = STEPS[event.key];
    if (!step) return;
    // Keeps the arrow keys from scrolling the page, even at the ends of the list.
    event.preventDefault();
    // With three days and the last one selected, ArrowRight gives 2 + 1 = 3, where there is no
    // day, so nothing is selected. If the selected day isn't listed, `indexOf` gives -1 and a
    // forward step lands on the first day.
    const target = days.indexOf(selected ?? '') + step;
    const day = days[target];
    if (!day) return;
    // Relies on the tablist's children being exactly the day buttons in the order of `days`;
    // another child element would shift the focus.
    (event.currentTarget.children[target] as HTMLElement).focus();
    onSelect(day);
  }
  function selectDay(event: MouseEvent, day: string) {
    onSelect(day);
    // `detail` is 0 for a click by keyboard.
    if (!event.detail) onEnter();
  }

  return (
    <div role="tablist" className="time-slots-days" aria-label={texts.aria.daySelection} onKeyDown={handleArrowKeys}>
      {days.map((day) => {
        const isUnavailable = unavailableDays.has(day);
        // `ASAP` is not a date, so it gets a fixed label and is kept away from the date
        // formatters.
        const name = day === ASAP ? texts.day.fastestPossible : formatDayOfTheMonth(day, 2);
        return (
          <button
            key={day}
            type="button"
            role="tab"
            id={`reservation-select-day-${day}`}
            aria-controls={`timeslots-${day}`}
            aria-selected={day === selected}
            tabIndex={day === selected ? 0 : -1}
            data-unavailable={isUnavailable || undefined}
            onClick={(event) => selectDay(event, day)}
          >
            {day !== ASAP && (
              <span aria-hidden="true">
                <b>{formatDayOfTheWeek(day, texts.day.today)}</b>
                <small>{formatDayOfTheMonth(day)}</small>
              </span>
            )}
            <span className={day === ASAP ? undefined : 'visually-hidden'}>
              {isUnavailable ? `${name} (${texts.day.unavailable})` : name}
            </span>
          </button>
        );
      })}
    </div>
  );
});
