import type { Services } from '../../shell/services';
import { LoadingDots } from '../kit/Loading';
import type { DialogProps } from './modals';
import './pageOverlay.css';

/** In milliseconds, in case the opener never closes it. */
const MAX_DURATION = 120_000;

interface PageCoverProps extends DialogProps {
  label: string;
  /** Text below the loading indicator. */
  note?: string;
}

/**
 * Covers the whole page with a loading indicator until the caller closes it. Use it while the cart is replaced: clicks
 * would change the wrong cart.
 */
export function showPageOverlay({ modals }: Services, label: string, note?: string) {
  const overlay = modals.open(
    () => PageOverlay,
    { label, note },
    { label, isPersistent: true, opensDuringPageChange: true },
  );
  const limit = setTimeout(() => overlay.close(), MAX_DURATION);
  void overlay.closed.then(() => clearTimeout(limit));
  return overlay;
}

const PageOverlay = ({ label, note }: PageCoverProps) => (
  <div className="page-cover">
    <h1>{label}</h1>
    <LoadingDots />
    {note && <p>{note}</p>}
  </div>
);

/** Shows the overlay until the promise settles. */
export async function withPageOverlay<Result>(
  services: Services,
  label: string,
  promise: Promise<Result>,
): Promise<Result> {
  const overlay = showPageOverlay(services, label);
  try {
    return await promise;
  } finally {
    overlay.close();
  }
}
