/*
 * Runs one barcode scan from the camera to the resulting page. `scanProduct` blocks the back
 * button, waits for the plug-in, then looks up the code and replaces the scanner page with the
 * product or the "not found" page. A cancelled or failed scan leads back to the home page instead.
 * The back button has to be released on each of these paths.
 */
import type { Services } from '../../shell/services';
import { type Callback, shell } from '../device/shell';
import { findScannedProduct } from './scansApi';
import { texts } from './texts';

interface ScanResult {
  text: string;
  cancelled?: boolean | number;
}

/** In milliseconds. An earlier beep is not audible while the scanner opens. */
const BEEP_DELAY = 1700;
const BACK_DELAY = 250;
/**
 * Compared with the plug-in's failure value by `===`, so it must match exactly.
 */
const NO_PERMISSION = 'Illegal access';

const notification = () => (navigator as { notification?: { beep?(times: number): void } }).notification;

/**
 * Has the signature of a promise executor, so `new Promise(scan)` resolves with the result and
 * rejects with the failure.
 */
function scan(success: Callback<ScanResult>, failure: Callback<unknown>) {
  const { barcodeScanner } = shell.cordova?.plugins ?? {};
  if (!barcodeScanner) return failure('Barcode scanning is not supported on this device.');
  barcodeScanner.scan(success, failure, { resultDisplayDuration: 0 });
  setTimeout(() => notification()?.beep?.(1), BEEP_DELAY);
}

/**
 * Scans a barcode and opens the product page in place of the scanner page. Resolves to `false` if the request failed.
 */
export async function scanProduct(services: Services): Promise<boolean> {
  const { router, utilService } = services;
  const inPlace = { location: 'replace' } as const;
  const goHome = () => utilService.navigateBackTo('main.home', {}, inPlace);
  document.addEventListener('backbutton', ignoreBack);
  const enableBack = () => document.removeEventListener('backbutton', ignoreBack);
  let scanned: ScanResult;
  try {
    scanned = await new Promise(scan);
  } catch (failure) {
    enableBack();
    await showError(services, failure);
    await goHome();
    // The shopper has already seen the error, so this doesn't count as a failed request.
    return true;
  }
  // If going home fails, the back button is released at once, without the delay.
  if (scanned.cancelled) {
    // The `backbutton` event that closed the scanner arrives only now.
    await goHome().then(() => setTimeout(enableBack, BACK_DELAY), enableBack);
    return true;
  }
  enableBack();
  try {
    const { store_product } = await findScannedProduct(services, scanned.text);
    const id = store_product?.id;
    // An id of 175 opens `main.product` with "175"; a missing product opens the "not found" page.
    // The navigation isn't awaited.
    void router.stateService.go(id ? 'main.product' : 'main.barcodeNotFound', id ? { id: String(id) } : {}, inPlace);
    return true;
  } catch {
    return false;
  }
}

/**
 * One shared function, because `removeEventListener` needs the same reference that was added.
 */
const ignoreBack = () =>
  console.log('Back button was pressed. Back button is currently disabled by adding an event listener');

function showError({ errorModalService, lang, mobileService }: Services, failure: unknown) {
  const lacksPermission = failure === NO_PERMISSION;
  const message = lacksPermission
    ? lang.templateAsString(texts.cameraPermission, { app: mobileService.appName ?? texts.thisApp })
    : String(failure);
  const title = lacksPermission ? texts.accessRequired : texts.scanningFailed;
  // A rejected dialog is ignored, so that the caller still goes back to the home page.
  return errorModalService.open(message, texts.scannerOk, undefined, title).catch(() => {});
}
