/*
 * Shows the name of an uploaded image as a link button and the image itself in a large modal
 * window. The button passes the address and the resolved name to `modals.open`; the window
 * receives them as props, together with the `close` function that ends it.
 */
import { useServices } from '../../shell/services';
import { Button } from '../kit/Button';
import { WindowBody, WindowHeader } from '../kit/Window';
import type { WindowProps } from '../modals/modals';

interface LightBoxProps {
  imageUrl: string;
  imageName?: string;
}

/** The name of an uploaded image; a press shows the image itself. */
export function LightBox({ imageUrl, imageName }: LightBoxProps) {
  const { lang, modals } = useServices();
  // An empty name falls back to the general text too, because the button and the window's label
  // both depend on it.
  const name = imageName || lang.values.uploadedImage;
  return (
    <Button
      variant="link"
      className="light-box-file-name"
      onClick={() => modals.open(LightBoxWindow, { imageUrl, name }, { label: name, size: 'lg' })}
    >
      {name}
    </Button>
  );
}

function LightBoxWindow({ imageUrl, name, close }: { imageUrl: string; name: string } & WindowProps) {
  const { analytics, lang } = useServices();

  // Only the header gets this function; calling `close` directly would skip the analytics event.
  function closeBox() {
    analytics.logEvent('light box close button', 'click');
    close();
  }

  return (
    <>
      <WindowHeader onClose={closeBox} closeLabel={lang.aria.modalClose}>
        {name}
      </WindowHeader>
      <WindowBody className="light-box-content modal-content">
        <img src={imageUrl} alt={lang.aria.contentImageAlt} style={{ maxWidth: '100%' }} />
      </WindowBody>
    </>
  );
}
