/*
 * Opens the gift card dialog as a modal whose code is imported only when needed. Before that,
 * length settings that conflict or have the wrong type are reported to the console, which doesn't
 * stop the dialog.
 */
import type { Services } from '../../../shell/services';
import { texts } from './texts';

export class GiftCardModalService {
  constructor(private readonly services: Services) {}

  /** Resolves after a card was added; rejects if the shopper cancels. */
  open({ onClose }: { onClose?: () => void } = {}): Promise<void> {
    checkSettings(this.services);
    const { result } = this.services.modals.open(
      () => import('./GiftCardDialog').then((code) => code.GiftCardDialog),
      {},
      { label: texts.giftCard.title },
    );
    // Runs `onClose` after either outcome and passes that outcome on; an undefined callback
    // changes nothing.
    return result.finally(onClose);
  }
}

function checkSettings({ config: { giftCardLength, giftCardLengths: lengths } }: Services) {
  if (giftCardLength && lengths)
    console.warn('Conflict: "giftCardLengths" config takes precedence over "giftCardLength"');
  if (lengths && !(Array.isArray(lengths) && lengths.every((length) => typeof length === 'number')))
    console.error('Invalid config: "giftCardLengths" should be an array of numbers');
}
