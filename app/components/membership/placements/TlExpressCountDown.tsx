/*
 * Displays a clock that runs from four minutes down to zero and then stops.
 */
import { useEffect, useState } from 'react';
import './TlExpressCountDown.css';

/** In seconds. */
const START_TIME = 240;
const SECOND = 1000;

const digits = (value: number) => String(value).padStart(2, '0');

/** Countdown without an effect at its end. */
export function TlExpressCountDown({ small }: { small?: boolean }) {
  const [secondsLeft, setSecondsLeft] = useState(START_TIME);
  // The effect depends on this flag rather than on the seconds, so one interval serves the whole
  // countdown and is cleared on reaching zero.
  const isOver = secondsLeft === 0;
  useEffect(() => {
    if (isOver) return;
    // The updater form is needed because the callback would otherwise keep the seconds of its
    // first render.
    const timer = setInterval(() => setSecondsLeft((seconds) => seconds - 1), SECOND);
    return () => clearInterval(timer);
  }, [isOver]);
  // 240 seconds give `04:00` and 61 give `01:01`, split into single characters for styling.
  const characters = [...`${digits(Math.floor(secondsLeft / 60))}:${digits(secondsLeft % 60)}`];
  return (
    <div
      className="tl-express__count-down"
      data-small={small || undefined}
      data-over={isOver || undefined}
      aria-hidden="true"
    >
      {characters.map((character, index) => (
        <span key={index} data-separator={character === ':' || undefined}>
          {character}
        </span>
      ))}
    </div>
  );
}
