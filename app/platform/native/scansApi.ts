import type { Services } from '../../shell/services';

/** Returns the product with this barcode, if the store has it. */
export const findScannedProduct = ({ http }: Services, upc: string) =>
  http.request<{ store_product?: { id?: number } }>('POST', ['storeproduct_scans'], { body: { upc } });
