import { useEffect } from 'react';
import { useServices } from '../../shell/services';
import { BarcodeScannerButton } from './BarcodeScannerButton';

/** The scanner lies over the page and leads on from there. */
export function ScanBarcode() {
  const { barcodeScanner } = useServices();
  useEffect(() => void barcodeScanner.search(), [barcodeScanner]);
  return null;
}

export function BarcodeNotFound() {
  const { lang } = useServices();
  return (
    <div className="scan-not-found" style={{ padding: 'var(--space-xxl)', textAlign: 'center' }}>
      <h1>{lang.values.noProductFound}</h1>
      <BarcodeScannerButton color="highlight">{lang.values.tryAgain}</BarcodeScannerButton>
    </div>
  );
}
