import type { NewCard } from '../../cards/storedCardsApi';
import type { ColpayResponse, ColpayRequest } from './colpayClient';

interface CardFormInput {
  cardName: string;
  cardZip: string;
  cardShouldSave: boolean;
}

/** Request body for storing an accepted card. */
export function createCardRecord(request: ColpayRequest, answer: ColpayResponse, typed: CardFormInput): NewCard {
  const { bin, firstSix, invokeMerchantCallback, message, reportGroup, response, responseTime } = answer;
  const { targetServer, type, vantivTxnId } = answer;
  return {
    ext_id: answer.paypageRegistrationId ?? '',
    expiry_date: `20${answer.expYear}-${answer.expMonth}-01`,
    holder_name: typed.cardName,
    last_four_digits: answer.lastFour,
    polytype: 'creditcard',
    postal_code: typed.cardZip,
    provider: type,
    ext_data: {
      save_on_file: typed.cardShouldSave,
      uiGenerated: request,
      colpayBin: bin,
      bin: bin && bin !== 'undef' ? bin : firstSix,
      firstSix,
      invokeMerchantCallback,
      message,
      reportGroup,
      response,
      responseTime,
      targetServer,
      type,
      vantivTxnId,
    },
  };
}
