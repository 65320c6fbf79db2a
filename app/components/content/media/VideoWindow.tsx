/*
 * Shows a player address in a frame with a close button above it, as a plain component and the
 * default export. It holds no state: closing is left to the `close` callback.
 */
import { Button } from '../../../shared/kit/Button';
import type { DialogProps } from '../../../shared/modals/modals';
import { useServices } from '../../../shell/services';
import './VideoWindow.css';
import { texts } from './texts';

export default function VideoWindow({ player, close }: { player: string } & DialogProps) {
  const { analytics } = useServices();

  // Logs under the same event name as `VideoDialog`, so both count as one event in analytics.
  function end() {
    analytics.logEvent('video close button', 'click');
    close();
  }

  return (
    <div className="video-window">
      <Button variant="plain" round iconBefore="icon-close" aria-label={texts.aria.modalClose} onClick={end} />
      <iframe src={player} title={texts.film} allow="autoplay; fullscreen" />
    </div>
  );
}
