import { useServices } from '../../shell/services';
import { Button } from '../kit/Button';
import { WindowBody, WindowHeader } from '../kit/Window';
import type { WindowProps } from '../modals/modals';

interface LightBoxProps {
  imageUrl: string;
  imageName?: string;
}

/** The name of an uploaded image; a press shows the image itself. */
export function LightBox(props: LightBoxProps) {
  const { modals } = useServices();
  const { imageName } = props;
  return (
    <Button
      variant="link"
      className="light-box-file-name"
      onClick={() => modals.open(LightBoxWindow, props, { label: imageName, size: 'lg' })}
    >
      {imageName}
    </Button>
  );
}

function LightBoxWindow({ imageUrl, imageName = 'uploaded image', close }: LightBoxProps & WindowProps) {
  const { analytics, lang } = useServices();

  function closeBox() {
    analytics.logEvent('light box close button', 'click');
    close();
  }

  return (
    <>
      <WindowHeader onClose={closeBox}>{imageName}</WindowHeader>
      <WindowBody className="light-box-content modal-content">
        <img src={imageUrl} alt={lang.aria.contentImageAlt} style={{ maxWidth: '100%' }} />
      </WindowBody>
    </>
  );
}
