/*
 * Starts a barcode search on mount and draws nothing unless the search reports failure. The effect
 * and the retry button share `search`: a false result sets `hasFailed` and shows the button, a
 * later true one clears it again. The second component is the page for a scan without a product.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { useServices } from '../../shell/services';
import { Button } from '../kit/Button';
import { BarcodeScannerButton } from './BarcodeScannerButton';
import { texts } from './texts';

const CENTERED = { padding: 'var(--space-xxl)', textAlign: 'center' } as const;

/** Starts the scanner, which opens the found product's page. Shows a retry button if the request fails. */
export const ScanBarcode = observer(function ScanBarcode() {
  const { barcodeScanner } = useServices();
  const [hasFailed, setFailed] = useState(false);
  // `void` drops the promise, as an effect may return nothing but a cleanup function.
  const search = () => void barcodeScanner.search().then((isDone) => setFailed(!isDone));
  // `search` is a new function on each render; as a dependency it would start another scan
  // whenever `hasFailed` changes.
  useEffect(search, [barcodeScanner]);
  return (
    hasFailed && (
      <div className="scan-not-found" style={CENTERED}>
        <Button color="highlight" onClick={search}>
          {texts.tryAgain}
        </Button>
      </div>
    )
  );
});

/**
 * On devices without a scanner the button renders nothing, which leaves just the heading.
 */
export const BarcodeNotFound = observer(function BarcodeNotFound() {
  return (
    <div className="scan-not-found" style={CENTERED}>
      <h1>{texts.noProductFound}</h1>
      <BarcodeScannerButton color="highlight">{texts.tryAgain}</BarcodeScannerButton>
    </div>
  );
});
