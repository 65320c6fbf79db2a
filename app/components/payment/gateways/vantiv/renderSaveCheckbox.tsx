import type { PaymentInstrument } from '../../../../shared/records/payment';
import { SaveCheckbox } from '../SaveCheckbox';
import type { VantivPayment } from './vantivPayment';

/** For cards added since the last order: the checkbox controls whether they stay stored. */
export const renderSaveCheckbox =
  ({ newCards }: VantivPayment) =>
  ({ ext_id = '' }: PaymentInstrument, text: string) => {
    const isSaved = newCards.get(ext_id);
    if (isSaved === undefined) return undefined;
    return <SaveCheckbox card={text} isSaved={isSaved} onChange={(next) => newCards.set(ext_id, next)} />;
  };
