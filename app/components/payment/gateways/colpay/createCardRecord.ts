/*
 * Combines the request, the provider's response and the form's fields into one record, with the
 * provider's details kept under ext_data.
 */
import type { NewCard } from '../../cards/storedCardsApi';
import type { ColpayRequest, ColpayResponse } from './colpayClient';

interface CardFormInput {
  cardName: string;
  cardZip: string;
  cardShouldSave: boolean;
}

/** Request body for storing an accepted card. */
export function createCardRecord(request: ColpayRequest, result: ColpayResponse, input: CardFormInput): NewCard {
  const { bin, firstSix, invokeMerchantCallback, message, reportGroup, response, responseTime } = result;
  const { targetServer, type, vantivTxnId } = result;
  // Year 30 and month 03 give 2030-03-01, so expYear has to be the two-digit form. In ext_data,
  // colpayBin keeps the reported value, while bin falls back to firstSix if that value is empty or
  // 'undef'.
  return {
    ext_id: result.paypageRegistrationId ?? '',
    expiry_date: `20${result.expYear}-${result.expMonth}-01`,
    holder_name: input.cardName,
    last_four_digits: result.lastFour,
    polytype: 'creditcard',
    postal_code: input.cardZip,
    provider: type,
    ext_data: {
      save_on_file: input.cardShouldSave,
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
