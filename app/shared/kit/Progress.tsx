/*
 * Draws progress as a bar, a row of stamps or a ring. The three components share `progressProps`
 * for what screen readers get, so the drawing itself needs no text. Bar and ring also share
 * `fraction` for the filled part.
 */
import type { ReactNode } from 'react';
import './Progress.css';

interface ProgressBarProps {
  value: number;
  max?: number;
  label: string;
  /** Announced instead of the number, for example "$12.00 to go". */
  valueText?: string;
}

export function ProgressBar({ value, max = 100, label, valueText }: ProgressBarProps) {
  return (
    <div className="kit-progress" {...progressProps(value, max, label, valueText)}>
      <span style={{ width: `${fraction(value, max) * 100}%` }} />
    </div>
  );
}

interface StampRowProps {
  stamps: number;
  total: number;
  label: string;
}

/** Maximum number of collected and of open stamps: with 14 of 30, ten of each are shown. */
const MAX_STAMPS = 10;

/** Stamp card with collected stamps and numbered open ones. */
export function StampRow({ stamps, total, label }: StampRowProps) {
  const collected = Math.min(stamps, MAX_STAMPS);
  // Zero if more stamps are collected than needed. With 14 of 30, 16 are missing and ten are
  // shown, numbered 15 to 24.
  const open = Math.min(Math.max(0, total - stamps), MAX_STAMPS);
  return (
    <div className="kit-stamps" {...progressProps(stamps, total, label)}>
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
  /** Content in the center. */
  children?: ReactNode;
  /** Diameter in pixels. */
  size?: number;
}

/**
 * `pathLength` sets the circumference to 1, so the fraction can be used as the dash length: 25 of
 * 100 gives the dashes "0.25 1", a quarter of the circle.
 */
export function Ring({ value, max = 100, label, valueText, children, size = 96 }: RingProps) {
  return (
    <div className="kit-ring" style={{ width: size, height: size }} {...progressProps(value, max, label, valueText)}>
      <svg viewBox="0 0 36 36" aria-hidden="true">
        <circle cx="18" cy="18" r="16" pathLength="1" />
        <circle cx="18" cy="18" r="16" pathLength="1" strokeDasharray={`${fraction(value, max)} 1`} />
      </svg>
      {children}
    </div>
  );
}

/**
 * Clamped from 0 to 1: 150 of 100 gives 1. A `max` of 0 gives 0 instead of a division by zero.
 */
const fraction = (value: number, max: number) => (max > 0 ? Math.min(1, Math.max(0, value / max)) : 0);

/**
 * An undefined `valueText` leaves its attribute out, and the number is announced.
 */
const progressProps = (value: number, max: number, label: string, valueText?: string) => ({
  role: 'progressbar',
  'aria-label': label,
  'aria-valuenow': value,
  'aria-valuemin': 0,
  'aria-valuemax': max,
  'aria-valuetext': valueText,
});
