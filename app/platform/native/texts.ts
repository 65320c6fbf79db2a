/*
 * Messages shown to shoppers about barcode scanning and a required iOS update; `${app}` stays
 * literal text here, because the single-quoted string doesn't fill it in.
 */
import { defineTexts } from '../../shell/defineTexts';

export const texts = defineTexts({
  scanningFailed: 'Scanning failed',
  accessRequired: 'Access Required',
  cameraPermission: 'To scan barcodes, please allow ${app} permission to take pictures and record video.',
  /** If the app's name is unknown. */
  thisApp: 'this app',
  scannerOk: 'Ok',
  osUpdate: {
    title: 'Update iOS to use this app',
    lines: [
      'For security, this app requires an',
      'update to your phone’s software.',
      'Update now or shop via our website.',
    ],
    goToWebsite: 'Go to website',
  },
});
