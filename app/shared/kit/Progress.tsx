import type { ReactNode } from 'react';
import './Progress.css';

interface ProgressBarProps {
  value: number;
  max?: number;
  label: string;
  /** Said in place of the number, such as "$12.00 to go". */
  valueText?: string;
}

export function ProgressBar({ value, max = 100, label, valueText }: ProgressBarProps) {
  return (
    <div className="kit-progress" {...progress(value, max, label, valueText)}>
      <span style={{ width: `${share(value, max) * 100}%` }} />
    </div>
  );
}

interface StampRowProps {
  stamps: number;
  total: number;
  label: string;
}

/** No row has more of either kind: who has collected 14 of 30 sees ten, and the next ten. */
const MOST_STAMPS = 10;

/** A card of stamps: so many of so many are collected, the open ones have their numbers. */
export function StampRow({ stamps, total, label }: StampRowProps) {
  const collected = Math.min(stamps, MOST_STAMPS);
  const open = Math.min(Math.max(0, total - stamps), MOST_STAMPS);
  return (
    <div className="kit-stamps" {...progress(stamps, total, label)}>
      {Array.from({ length: collected }, (_, index) => (
        <span key={index} className="icon-checkmark" />
      ))}
      {Array.from({ length: open }, (_, index) => (
        <span key={stamps + index}>{stamps + index + 1}</span>
      ))}
    </div>
  );
}

interface RingProps extends ProgressBarProps {
  /** Stands in the middle. */
  children?: ReactNode;
  /** Diameter in pixels. */
  size?: number;
}

export function Ring({ value, max = 100, label, valueText, children, size = 96 }: RingProps) {
  return (
    <div className="kit-ring" style={{ width: size, height: size }} {...progress(value, max, label, valueText)}>
      <svg viewBox="0 0 36 36" aria-hidden="true">
        <circle cx="18" cy="18" r="16" pathLength="1" />
        <circle cx="18" cy="18" r="16" pathLength="1" strokeDasharray={`${share(value, max)} 1`} />
      </svg>
      {children}
    </div>
  );
}

const share = (value: number, max: number) => (max > 0 ? Math.min(1, Math.max(0, value / max)) : 0);

const progress = (value: number, max: number, label: string, valueText?: string) => ({
  role: 'progressbar',
  'aria-label': label,
  'aria-valuenow': value,
  'aria-valuemin': 0,
  'aria-valuemax': max,
  'aria-valuetext': valueText,
});
