import { observer } from 'mobx-react-lite';
import { useServices } from '../../../../shell/services';
import './CreditCardLogos.css';

interface CreditCardLogosProps {
  creditCards: readonly { id: string; name: string; logo: string }[];
  /** The brand that the number belongs to, as far as it is typed. */
  selectedCreditCard?: string;
  /** A number is being typed. */
  isDirty?: boolean;
}

/** The cards that can be paid with. Those that the typed number is not of are greyed. */
export const CreditCardLogos = observer(function CreditCardLogos({
  creditCards,
  selectedCreditCard,
  isDirty,
}: CreditCardLogosProps) {
  const { utilService } = useServices();
  return (
    <div className="credit-card-logos">
      {creditCards.map(({ id, name, logo }) => (
        <img
          key={id}
          className={isDirty && id !== selectedCreditCard ? 'credit-card-logos__img--disabled' : undefined}
          src={utilService.loadStaticImage(logo)}
          alt={name}
        />
      ))}
    </div>
  );
});
