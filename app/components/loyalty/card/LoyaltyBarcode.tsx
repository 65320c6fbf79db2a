import { observer } from 'mobx-react-lite';
import { type ComponentProps, useMemo } from 'react';
import { Skeleton } from '../../../shared/kit/Skeleton';
import type { LoyaltyCard } from '../../../shared/records/loyalty';
import type { ClientConfig } from '../../../shell/config/config';
import { useServices } from '../../../shell/services';
import { drawBarcode } from './drawBarcode';
import './LoyaltyBarcode.css';
import { texts } from './texts';

type BarcodeConfig = ClientConfig['loyaltyBarcode'];

interface LoyaltyBarcodeProps {
  card: LoyaltyCard;
  /** Shows the barcode's number below it, if it differs from the card number. */
  useBarcodeNumberLabel?: boolean;
}

/** Barcode of a loyalty card, with the number for manual entry. */
export const LoyaltyBarcode = observer(function LoyaltyBarcode({ card, useBarcodeNumberLabel }: LoyaltyBarcodeProps) {
  const { config, lang } = useServices();
  const { formatting, jsBarcodeOptions, showBarcode, showLabel } = config.loyaltyBarcode;
  const isGenerated = config.useLoyaltyBarcodeComponent;
  const { encoded, shown } = isGenerated
    ? format(card.card_number, formatting)
    : { encoded: '', shown: card.card_number };
  const cardNumber = (useBarcodeNumberLabel && card.barcode_number) || shown;
  return (
    <div className="loyalty-barcode">
      {showBarcode && isGenerated && <Barcode value={card.barcode_number || encoded} options={jsBarcodeOptions} />}
      {showBarcode && !isGenerated && card.barcode_image && <img src={card.barcode_image} alt={texts.aria.barcode} />}
      {showLabel && <strong>{lang.templateAsString(texts.loyaltyCardNumber, { cardNumber })}</strong>}
    </div>
  );
});

interface BarcodeProps extends Omit<ComponentProps<'img'>, 'src'> {
  value: string;
  options: BarcodeConfig['jsBarcodeOptions'];
}

/** Renders nothing if the format can't encode the value. */
const Barcode = observer(function Barcode({ value, options, ...picture }: BarcodeProps) {
  const src = useMemo(() => drawBarcode(value, options), [value, options]);
  return src && <img width={202} height={60} alt={texts.aria.barcode} {...picture} src={src} />;
});

/** Barcode of the shopper's primary card. */
export const UserLoyaltyBarcode = observer(function UserLoyaltyBarcode() {
  const { auth, userService } = useServices();
  const card = userService.getPrimaryLoyaltyCard();
  if (!auth.user) return <Skeleton width={200} height={100} />;
  return card && <LoyaltyBarcode card={card} />;
});

/** Some scanners require a prefix or asterisks around the number, which can be hidden in the label. */
function format(number: string, { prepend, wrapWithAsterisks }: BarcodeConfig['formatting']) {
  const prefixed = prepend.prefix + number;
  return {
    encoded: wrapWithAsterisks ? `*${prefixed}*` : prefixed,
    shown: prepend.visible ? prefixed : number,
  };
}
