/*
 * Shows an uploaded image by its name and opens it in a dialog on demand. `LightBox` passes
 * `LightBoxDialog` to the modal service together with the image address and the name, and the
 * dialog closes itself through the `close` function it receives as a dialog prop.
 */
import { observer } from 'mobx-react-lite';
import { Button } from '../../../shared/kit/Button';
import { DialogBody, DialogHeader } from '../../../shared/kit/Dialog';
import type { DialogProps } from '../../../shared/modals/modals';
import { useServices } from '../../../shell/services';
import { texts } from './texts';

interface LightBoxProps {
  imageUrl: string;
  imageName?: string;
}

/** A button with the name of an uploaded image, which opens the image in a dialog. */
export const LightBox = observer(function LightBox({ imageUrl, imageName }: LightBoxProps) {
  const { modals } = useServices();
  // `||` also replaces an empty name, which would leave the button and the dialog without a label.
  const name = imageName || texts.uploadedImage;
  return (
    <Button
      variant="link"
      className="light-box-file-name"
      onClick={() => modals.open(() => LightBoxDialog, { imageUrl, name }, { label: name, size: 'lg' })}
    >
      {name}
    </Button>
  );
});

const LightBoxDialog = observer(function LightBoxDialog({
  imageUrl,
  name,
  close,
}: { imageUrl: string; name: string } & DialogProps) {
  const { analytics } = useServices();

  // Bound to the close button in the header, so the event stands for that button and not for
  // closing in general.
  function handleClose() {
    analytics.logEvent('light box close button', 'click');
    close();
  }

  return (
    <>
      <DialogHeader onClose={handleClose} closeLabel={texts.aria.modalClose}>
        {name}
      </DialogHeader>
      <DialogBody className="light-box-content modal-content">
        <img src={imageUrl} alt={texts.aria.contentImageAlt} style={{ maxWidth: '100%' }} />
      </DialogBody>
    </>
  );
});
