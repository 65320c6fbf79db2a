import { pageView } from '../../shell/page';
import { BarcodeNotFound, ScanBarcode } from './ScannerPages';

const scannerPages = () => [
  { name: 'main.scanBarcode', ...pageView(ScanBarcode) },
  { name: 'main.barcodeNotFound', ...pageView(BarcodeNotFound) },
];

export default scannerPages;
