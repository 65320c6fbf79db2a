/*
 * Shows a rating as partly filled stars, or lets the user pick one with radio buttons. Both use
 * the same translated text for screen readers. The input keeps no state: it reports the picked
 * star and shows the `value` it gets back.
 */
import { observer } from 'mobx-react-lite';
import { useId } from 'react';
import { useServices } from '../../shell/services';
import './Rating.css';
import { texts } from './texts';

const STARS = [1, 2, 3, 4, 5];

export interface RatingProps {
  /** From 0 to 5, including fractions. */
  rating: number;
  /** In pixels. */
  iconSize?: number;
}

/** Star rating. */
export const Rating = observer(function Rating({ rating, iconSize = 15 }: RatingProps) {
  const { lang } = useServices();
  // The inner span covers the rated share of the width: 3.5 of 5 gives 70%. Values outside of 0 to
  // 5 are clamped for the width.
  return (
    <span
      className="kit-rating"
      role="img"
      aria-label={lang.templateAsString(texts.starsOutOfFive, { rating })}
      style={{ fontSize: iconSize }}
    >
      <span style={{ width: `${(Math.min(5, Math.max(0, rating)) / 5) * 100}%` }} />
    </span>
  );
});

interface RatingInputProps {
  value: number | undefined;
  onChange: (rating: number) => void;
  legend: string;
  iconSize?: number;
  disabled?: boolean;
}

/** Star rating input. */
export const RatingInput = observer(function RatingInput({
  value = 0,
  onChange,
  legend,
  iconSize = 36,
  disabled,
}: RatingInputProps) {
  // With a value of 3, stars 1 to 3 are marked as on, but only the radio of star 3 is checked.
  // Without a value, the default of 0 matches no star.
  const { lang } = useServices();
  const name = useId();
  return (
    <fieldset className="kit-rating-input" disabled={disabled} style={{ fontSize: iconSize }}>
      <legend className="visually-hidden">{legend}</legend>
      {STARS.map((star) => (
        <label key={star} data-on={star <= value || undefined}>
          <input type="radio" name={name} checked={star === value} onChange={() => onChange(star)} />
          <span className="visually-hidden">{lang.templateAsString(texts.starsOutOfFive, { rating: star })}</span>
        </label>
      ))}
    </fieldset>
  );
});
