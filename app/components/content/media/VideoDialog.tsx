/*
 * Renders a video player in a frame below a round close button. The caller passes the finished
 * player address and the `close` callback, so this component neither parses nor checks the URL.
 */
import { observer } from 'mobx-react-lite';
import { Button } from '../../../shared/kit/Button';
import type { DialogProps } from '../../../shared/modals/modals';
import { useServices } from '../../../shell/services';
import './VideoDialog.css';
import { texts } from './texts';

export const VideoDialog = observer(function VideoDialog({ player, close }: { player: string } & DialogProps) {
  const { analytics } = useServices();

  // The click is logged first, then the dialog is closed through the callback from its props.
  function handleClose() {
    analytics.logEvent('video close button', 'click');
    close();
  }

  return (
    <div className="video-window">
      <Button variant="plain" round iconBefore="icon-close" aria-label={texts.aria.modalClose} onClick={handleClose} />
      <iframe src={player} title={texts.film} allow="autoplay; fullscreen" />
    </div>
  );
});
