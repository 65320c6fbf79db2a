import type { Services } from '../../shell/services';
import { type Callback, shell } from '../device/shell';
import { texts } from './texts';

interface Scanned {
  text: string;
  cancelled?: boolean | number;
}

/** Milliseconds until the scanner stands still enough to be heard. */
const BEEP_DELAY = 1700;
const BACK_DELAY = 250;
const NO_PERMISSION = 'Illegal access';

const notification = () => (navigator as { notification?: { beep?(times: number): void } }).notification;

export function scan(success: Callback<Scanned>, failure: Callback<unknown>) {
  const { barcodeScanner } = shell.cordova?.plugins ?? {};
  if (!barcodeScanner) return failure('Barcode scanning is not supported on this device.');
  barcodeScanner.scan(success, failure, { resultDisplayDuration: 0 });
  setTimeout(() => notification()?.beep?.(1), BEEP_DELAY);
}

/** Scans a product and opens its page; false when the server could not be asked. Back doesn't open the scanner again. */
export async function scanProduct(services: Services): Promise<boolean> {
  const { http, router, utilService } = services;
  const inPlace = { location: 'replace' } as const;
  const goHome = () => utilService.returnTo('main.home', {}, inPlace);
  document.addEventListener('backbutton', ignoreBack);
  const freeBack = () => document.removeEventListener('backbutton', ignoreBack);
  let scanned: Scanned;
  try {
    scanned = await new Promise(scan);
  } catch (failure) {
    freeBack();
    await tellFailure(services, failure);
    await goHome();
    return true;
  }
  if (scanned.cancelled) {
    // The press on Back that has closed the scanner still arrives.
    await goHome().then(() => setTimeout(freeBack, BACK_DELAY), freeBack);
    return true;
  }
  freeBack();
  try {
    const { store_product } = await http.request<{ store_product?: { id?: number } }>('POST', ['storeproduct_scans'], {
      body: { upc: scanned.text },
    });
    const id = store_product?.id;
    void router.stateService.go(id ? 'main.product' : 'main.barcodeNotFound', id ? { id: String(id) } : {}, inPlace);
    return true;
  } catch {
    return false;
  }
}

const ignoreBack = () =>
  console.log('Back button was pressed. Back button is currently disabled by adding an event listener');

function tellFailure({ errorModalService, lang, mobileService }: Services, failure: unknown) {
  const isRefused = failure === NO_PERMISSION;
  const message = isRefused
    ? lang.templateAsString(texts.cameraPermission, { app: mobileService.appName ?? texts.thisApp })
    : String(failure);
  const title = isRefused ? texts.accessRequired : texts.scanningFailed;
  return errorModalService.open(message, texts.scannerOk, undefined, title).catch(() => {});
}
