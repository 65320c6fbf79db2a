/*
 * Pairs the scanner's two state names with views of the components from `ScanBarcode`.
 */
import { pageView } from '../../shell/page';
import { BarcodeNotFound, ScanBarcode } from './ScanBarcode';

const scannerPages = () => [
  { name: 'main.scanBarcode', ...pageView(ScanBarcode) },
  { name: 'main.barcodeNotFound', ...pageView(BarcodeNotFound) },
];

export default scannerPages;
