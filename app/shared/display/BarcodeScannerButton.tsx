import { observer } from 'mobx-react-lite';
import { useServices } from '../../shell/services';
import { type ButtonAppearance, ButtonLink } from '../kit/Button';

/** Opens the barcode scanner. Renders nothing on devices without one. */
export const BarcodeScannerButton = observer(function BarcodeScannerButton(props: ButtonAppearance) {
  const { barcodeScanner } = useServices();
  return barcodeScanner.isSupported() && <ButtonLink {...props} to="main.scanBarcode" />;
});
