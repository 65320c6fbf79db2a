import { platformImage } from '../../../../shared/images/assets';
import './CreditCardLogos.css';

interface CreditCardLogosProps {
  creditCards: readonly { id: string; name: string; logo: string }[];
  /** Brand of the entered number, if it is recognized yet. */
  selectedCreditCard?: string;
  /** True after input in the number field. */
  isDirty?: boolean;
}

/** Accepted card brands. Greys out those that don't match the entered number. */
export function CreditCardLogos({ creditCards, selectedCreditCard, isDirty }: CreditCardLogosProps) {
  return (
    <div className="credit-card-logos">
      {creditCards.map(({ id, name, logo }) => (
        <img
          key={id}
          className={isDirty && id !== selectedCreditCard ? 'credit-card-logos__img--disabled' : undefined}
          src={platformImage(logo)}
          alt={name}
        />
      ))}
    </div>
  );
}
