/*
 * Draws skeleton blocks for the title, one page of days and the initial rows, using the same
 * constants as the real picker so that the two layouts stay in step.
 */
import { Skeleton } from '../../../shared/kit/Skeleton';
import { DAYS_ON_PAGE, INITIAL_ROWS } from './days';
import './TimeSlots.css';

/** Placeholder with the layout of `TimeSlots`. */
export function TimeSlotsLoading({ hasCheckbox }: { hasCheckbox?: boolean }) {
  // The index can serve as key because the blocks are never reordered.
  const blocks = (count: number, width: number | string, height: number) =>
    Array.from({ length: count }, (_, index) => <Skeleton key={index} width={width} height={height} />);
  return (
    <div className="time-slots" aria-busy="true">
      <div className="time-slots-title">
        {hasCheckbox && <Skeleton width={180} height={20} />}
        <Skeleton width={180} height={32} />
      </div>
      <div className="time-slots-days">{blocks(DAYS_ON_PAGE, 64, 64)}</div>
      {blocks(INITIAL_ROWS, '100%', 42)}
    </div>
  );
}
