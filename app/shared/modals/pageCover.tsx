import type { Services } from '../../shell/services';
import { LoadingDots } from '../kit/Loading';
import type { WindowProps } from './modals';
import './pageCover.css';

/** Milliseconds after which nobody is held any longer, whatever he waits for. */
const LONGEST = 120_000;

interface PageCoverProps extends WindowProps {
  label: string;
  /** What follows. */
  note?: string;
}

/**
 * Says what the shopper waits for, and lies over the whole page until its opener closes it. For what takes the cart away:
 * a press would hit another one.
 */
export function coverPage({ modals }: Services, label: string, note?: string) {
  const cover = modals.open(() => PageCover, { label, note }, { label, stays: true, duringPageChange: true });
  const limit = setTimeout(() => cover.close(), LONGEST);
  void cover.closed.then(() => clearTimeout(limit));
  return cover;
}

const PageCover = ({ label, note }: PageCoverProps) => (
  <div className="page-cover">
    <h1>{label}</h1>
    <LoadingDots />
    {note && <p>{note}</p>}
  </div>
);

/** The same until the work has ended. */
export async function coverDuring<Result>(services: Services, label: string, work: Promise<Result>): Promise<Result> {
  const cover = coverPage(services, label);
  try {
    return await work;
  } finally {
    cover.close();
  }
}
