/*
 * Renders small pieces of live text about the cart, the shopper and the store. Each observes the
 * services it reads and so updates by itself. Their props may come from markup, where a boolean
 * arrives as a string.
 */
import { observer } from 'mobx-react-lite';
import { formatCurrency } from '../../../shared/kit/currency';
import { LoadingDots } from '../../../shared/kit/Loading';
import { useServices } from '../../../shell/services';
import { texts } from './texts';

/** The total of the cart, or a loading indicator while the cart is syncing. */
export const CartTotalLabel = observer(function CartTotalLabel({
  labelId = 'cart-button-total-amount',
}: {
  labelId?: string;
}) {
  const { cartService } = useServices();
  const total = cartService.getCartTotalForCurrentType();
  // A total of zero is a real value and is shown as an amount. Only an undefined total counts as
  // still loading.
  return cartService.syncing || total === undefined ? (
    <LoadingDots />
  ) : (
    <span id={labelId}>{formatCurrency(total)}</span>
  );
});

export const FirstNameLabel = observer(function FirstNameLabel() {
  const { auth, lang } = useServices();
  const { first_name: firstName, status } = auth.user ?? {};
  // Trial users get no greeting, even if they have a first name.
  if (status === 'trial' || !firstName) return null;
  // The image role lets the label stand in for the visible text, so screen readers announce the
  // fuller wording.
  return (
    <span role="img" aria-label={lang.templateAsString(texts.aria.loggedInAs, { firstName })}>
      {lang.templateAsString(texts.registrationDropdownFirstNameText, { firstName })}
    </span>
  );
});

interface StoreidLabelProps {
  /** May be a string, because markup attributes are strings. */
  changeStoreLink?: boolean | string;
  isChildOfUnifiedHeader?: boolean | string;
}

/** The name of the current store, with a button to change it. */
export const StoreidLabel = observer(function StoreidLabel(props: StoreidLabelProps) {
  const { auth, config, mobileService, shoppingSelectorService } = useServices();
  const { name } = auth.user?.store ?? {};
  const hasLink = isOn(props.changeStoreLink);
  // On mobile the name is plain text unless a change link is wanted or the header prop is
  // explicitly off. Leaving out both props gives plain text, while
  // `isChildOfUnifiedHeader="false"` gives a button.
  const isPlainText = !hasLink && mobileService.isMobile && !isOff(props.isChildOfUnifiedHeader);

  if (isPlainText) return <span id="nav-shopping-selector-store">{name}</span>;
  // With the link, the name stands beside a "change" button. Without it, the name itself is the
  // button.
  return (
    <span className="nav-store-label">
      {hasLink && name}{' '}
      <button
        type="button"
        id="nav-shopping-selector-store"
        onClick={() => void shoppingSelectorService.open(config.defaultSelectorService.desktopHomeContext)}
      >
        {hasLink ? texts.change : name}
      </button>
    </span>
  );
});

/**
 * The string "false" is truthy in JavaScript, so it needs its own check. An undefined value is
 * neither on nor off.
 */
const isOn = (value: unknown) => Boolean(value) && value !== 'false';
const isOff = (value: unknown) => value === false || value === 'false';
