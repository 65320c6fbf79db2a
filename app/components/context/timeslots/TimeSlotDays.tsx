import { observer } from 'mobx-react-lite';
import type { KeyboardEvent, MouseEvent } from 'react';
import type { PickerTexts } from './pickerTexts';
import { ASAP } from './timeslotDays';
import { formatDayOfTheMonth, formatDayOfTheWeek } from './timeslotLabels';

const STEPS: Record<string, number> = { ArrowUp: -1, ArrowLeft: -1, ArrowDown: 1, ArrowRight: 1 };

interface TimeSlotDaysProps {
  days: readonly string[];
  selected: string | undefined;
  unavailableDays: ReadonlySet<string>;
  texts: PickerTexts;
  onSelect: (day: string) => void;
  /** A day was chosen with Enter or the space bar: its timeslots come next. */
  onEnter: () => void;
}

/** The days as tabs. The arrow keys move between them and stop at the first and the last. */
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
    event.preventDefault();
    const target = days.indexOf(selected ?? '') + step;
    const day = days[target];
    if (!day) return;
    (event.currentTarget.children[target] as HTMLElement).focus();
    onSelect(day);
  }
  function selectDay(event: MouseEvent, day: string) {
    onSelect(day);
    // A click without a pointer comes from the keyboard.
    if (!event.detail) onEnter();
  }

  return (
    <div role="tablist" className="time-slots-days" aria-label={texts.aria.daySelection} onKeyDown={handleArrowKeys}>
      {days.map((day) => {
        const isUnavailable = unavailableDays.has(day);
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
