/*
 * Turns the entered card into a First Data token and stores that token as a payment instrument.
 * The Payeezy client finds the card fields in the document by their payeezy-data attribute, so
 * those attributes must match the names it looks up. The shop's own request gets the token, the
 * expiry date and the descriptive fields, but neither the full card number nor the CVV. Both steps
 * run in addCard, and a failure in either one shows a message, unlocks the form and calls onFail.
 */
import { observer } from 'mobx-react-lite';
import { type FormEvent, useEffect, useState } from 'react';
import { ShopperError } from '../../../../platform/http/apiFailure';
import { getErrorText } from '../../../../shared/forms/errorText';
import { Button } from '../../../../shared/kit/Button';
import { Select } from '../../../../shared/kit/Select';
import { TextField } from '../../../../shared/kit/TextField';
import type { PaymentInstrument } from '../../../../shared/records/payment';
import { useServices } from '../../../../shell/services';
import { FormError } from '../FormError';
import { texts } from '../texts';
import { withProviderTimeout } from '../withProviderTimeout';
import { CreditCardLogos } from './CreditCardLogos';
import './NewCardForm.css';
import { PayeezyClient } from './payeezy';

interface NewCardFormProps {
  onSave: (card: PaymentInstrument) => void;
  onFail: () => void;
  /** `undefined` if there is no list to go back to. */
  onCancel?: () => void;
}

/**
 * The ids have to equal the brand names that PayeezyClient.identify returns, including the
 * spelling 'American Express'. That method also knows brands without a logo here, such as
 * 'diners'; for those, all the logos are greyed out.
 */
const LOGOS = [
  { id: 'mastercard', name: 'Master Card', logo: 'mastercard.svg' },
  { id: 'visa', name: 'Visa', logo: 'visa.svg' },
  { id: 'American Express', name: 'American Express', logo: 'american_express.svg' },
  { id: 'discover', name: 'Discover', logo: 'discover.svg' },
];

/**
 * Values have two digits because the client joins month and year to the expiry date: March has
 * index 2, so its value is '03'.
 */
const MONTHS = [
  ...['January', 'February', 'March', 'April', 'May', 'June'],
  ...['July', 'August', 'September', 'October', 'November', 'December'],
].map((label, index) => ({ label, value: String(index + 1).padStart(2, '0') }));

/** The current year and the next 15. */
const years = () =>
  Array.from({ length: 16 }, (_, index) => {
    // Read on each call rather than once at module load, so a page left open over New Year gets
    // the new range.
    const label = String(new Date().getFullYear() + index);
    // 2030 becomes '30', the two-digit year that follows the month in the expiry date.
    return { label, value: label.slice(2) };
  });

/** Uncontrolled fields, so that the card number isn't copied to React state. */
export const NewCardForm = observer(function NewCardForm({ onSave, onFail, onCancel }: NewCardFormProps) {
  const { config, mobileService, storedCards } = useServices();
  const { apiKey, jsSecurityKey, taToken, url } = config.firstData;
  // The lazy initializer keeps one client for the life of the form. It holds the pending callback
  // and the last four digits of the card being sent, which a new client per render would lose.
  const [client] = useState(() => new PayeezyClient(url));
  useEffect(() => {
    window.Payeezy = client;
  }, [client]);
  const [cardType, setCardType] = useState<string>();
  const [isDirty, setDirty] = useState(false);
  // Delays the error for an unrecognized number until the shopper has left the field, since the
  // first digits alone may not identify a brand yet.
  const [isTouched, setTouched] = useState(false);
  const [error, setError] = useState('');
  const [isSubmitting, setSubmitting] = useState(false);
  const { creditCardFields: names } = texts;
  const getFieldProps = (label: string) => ({ label, placeholder: label, hideLabel: true, required: true });

  async function addCard(event: FormEvent<HTMLFormElement>) {
    event.preventDefault();
    // A second submit during a pending request is dropped here. Without a recognized brand there
    // is no card type to send.
    if (isSubmitting || !cardType) return;
    // Kept in a variable because currentTarget is reset once the event has been handled, and the
    // zip and description are read after an await.
    const form = event.currentTarget;
    const read = (name: string) => String(new FormData(form).get(name) ?? '');
    setSubmitting(true);
    setError('');
    // All four settings must be present before createToken, which otherwise reports status 400
    // without sending a request.
    client.setApiKey(apiKey);
    client.setJs_Security_Key(jsSecurityKey);
    client.setTa_token(taToken);
    client.setAuth(read('auth'));
    try {
      // The timeout matters because the callback may not come at all, and the form would then stay
      // locked.
      const { value, cardholder_name, exp_date, type } = await withProviderTimeout(createToken(client));
      // The date arrives as month and year: '0330' gives '30' and '03', hence 2030-03-01. The last
      // four digits can be taken from the token because the client drops a token that doesn't end
      // with those of the entered card.
      const card = await storedCards.add({
        expiry_date: `20${exp_date.slice(2)}-${exp_date.slice(0, 2)}-01`,
        provider: type,
        last_four_digits: value.slice(-4),
        holder_name: cardholder_name,
        postal_code: read('zip'),
        ext_id: value,
        polytype: 'creditcard',
        name: read('description'),
      });
      onSave(card);
    } catch (failure) {
      setError(getErrorText(failure));
      // Reset only on failure. After success the form stays locked while onSave moves on to the
      // new card.
      setSubmitting(false);
      onFail();
    }
  }

  // Built once and placed by device: in the header on mobile, below the buttons otherwise.
  const logos = <CreditCardLogos creditCards={LOGOS} selectedCreditCard={cardType} isDirty={isDirty} />;
  return (
    <form className="gateway-new" onChange={() => setError('')} onSubmit={(event) => void addCard(event)}>
      <header className="first-data-head">
        <h3>{texts.addNewCard}</h3>
        {mobileService.isMobile && logos}
      </header>
      <input type="hidden" name="auth" value="true" payeezy-data="auth" />
      <input type="hidden" value={cardType ?? ''} payeezy-data="card_type" />
      <TextField
        {...getFieldProps(names.cardNumber)}
        payeezy-data="cc_number"
        inputMode="numeric"
        autoComplete="cc-number"
        error={isTouched && isDirty && !cardType && names.error}
        onChange={({ target }) => {
          // Only digits are identified, so '4242 4' with a space has no brand and disables the
          // submit button.
          setCardType(client.identify(target.value));
          // Clearing the field makes it clean again, which removes the error and the greying of
          // the logos.
          setDirty(target.value !== '');
        }}
        onBlur={() => setTouched(true)}
      />
      <TextField {...getFieldProps(names.cardHolderName)} payeezy-data="cardholder_name" autoComplete="cc-name" />
      <div className="first-data-row">
        <Select
          {...getFieldProps(names.selectMonth)}
          payeezy-data="exp_month"
          autoComplete="cc-exp-month"
          defaultValue=""
          options={MONTHS}
        />
        <Select
          {...getFieldProps(names.selectYear)}
          payeezy-data="exp_year"
          autoComplete="cc-exp-year"
          defaultValue=""
          options={years()}
        />
      </div>
      <div className="first-data-row">
        <TextField
          {...getFieldProps(names.cvvCode)}
          payeezy-data="cvv_code"
          inputMode="numeric"
          autoComplete="cc-csc"
        />
        <TextField
          {...getFieldProps(names.zipCode)}
          name="zip"
          payeezy-data="zip_postal_code"
          autoComplete="billing postal-code"
        />
      </div>
      <TextField {...getFieldProps(names.cardDescription)} name="description" />
      <FormError>{error}</FormError>
      <div className="gateway-buttons">
        <Button type="submit" loading={isSubmitting} disabled={!cardType}>
          {texts.addYourCard}
        </Button>
        {onCancel && (
          <Button variant="outline" disabled={isSubmitting} onClick={onCancel}>
            {texts.cancel}
          </Button>
        )}
      </div>
      {!mobileService.isMobile && logos}
      <small>{texts.firstDataMemo}</small>
    </form>
  );
});

/** Rejects with the message of First Data. */
const createToken = (client: PayeezyClient) =>
  new Promise<{ value: string; cardholder_name: string; exp_date: string; type: string }>((resolve, reject) => {
    // The client passes an empty object when a response has no results, so this destructuring also
    // works after a network failure, reported as status 0.
    client.createToken((status, { token, Error: error }) => {
      // Status 201 without a token counts as a failure too.
      if (status === 201 && token) resolve(token);
      else reject(new ShopperError(error?.messages?.[0]?.description));
    });
  });
