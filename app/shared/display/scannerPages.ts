import { page } from '../../shell/page';
import { BarcodeNotFound, ScanBarcode } from './ScannerPages';

const scannerPages = () => [
  { name: 'main.scanBarcode', ...page(ScanBarcode) },
  { name: 'main.barcodeNotFound', ...page(BarcodeNotFound) },
];

export default scannerPages;
