/*
 * Holds the scanner's two pages: one starts a search when it mounts and draws nothing itself, the
 * other says that no product was found and offers another scan.
 */
import { useEffect } from 'react';
import { useServices } from '../../shell/services';
import { BarcodeScannerButton } from './BarcodeScannerButton';
import { texts } from './texts';

/** The scanner lies over the page and leads on from there. */
export function ScanBarcode() {
  const { barcodeScanner } = useServices();
  // The result of the search is ignored here; `void` keeps its promise from being taken for the
  // effect's cleanup.
  useEffect(() => void barcodeScanner.search(), [barcodeScanner]);
  return null;
}

export function BarcodeNotFound() {
  return (
    <div className="scan-not-found" style={{ padding: 'var(--space-xxl)', textAlign: 'center' }}>
      <h1>{texts.noProductFound}</h1>
      <BarcodeScannerButton color="highlight">{texts.tryAgain}</BarcodeScannerButton>
    </div>
  );
}
