import { observer } from 'mobx-react-lite';
import { useServices } from '../../shell/services';
import { ButtonLink, type ButtonAppearance } from '../kit/Button';

/** Opens the scanner; a device without one has no such button. */
export const BarcodeScannerButton = observer(function BarcodeScannerButton(look: ButtonAppearance) {
  const { barcodeScanner } = useServices();
  return barcodeScanner.isSupported() && <ButtonLink {...look} to="main.scanBarcode" />;
});
