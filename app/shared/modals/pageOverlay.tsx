import type { Services } from '../../shell/services';
import { LoadingDots } from '../kit/Loading';
import type { DialogProps } from './modals';
import './pageOverlay.css';

/** Milliseconds after which nobody is held any longer, whatever he waits for. */
const LONGEST = 120_000;

interface PageCoverProps extends DialogProps {
  label: string;
  /** What follows. */
  note?: string;
}

/**
 * Says what the shopper waits for, and lies over the whole page until its opener closes it. For what takes the cart away:
 * a press would hit another one.
 */
export function showPageOverlay({ modals }: Services, label: string, note?: string) {
  const cover = modals.open(() => PageOverlay, { label, note }, { label, isPersistent: true, opensDuringPageChange: true });
  const limit = setTimeout(() => cover.close(), LONGEST);
  void cover.closed.then(() => clearTimeout(limit));
  return cover;
}

const PageOverlay = ({ label, note }: PageCoverProps) => (
  <div className="page-cover">
    <h1>{label}</h1>
    <LoadingDots />
    {note && <p>{note}</p>}
  </div>
);

/** The same until the work has ended. */
export async function withPageOverlay<Result>(services: Services, label: string, work: Promise<Result>): Promise<Result> {
  const cover = showPageOverlay(services, label);
  try {
    return await work;
  } finally {
    cover.close();
  }
}
