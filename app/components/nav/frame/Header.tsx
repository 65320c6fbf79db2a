import { StateLink } from '../../../shell/StateLink';
import { useServices } from '../../../shell/services';
import { CartButton } from '../../cart/CartButton';
import './Header.css';

/** The way home and the cart, on every page. */
export function Header() {
  const { lang, utilService } = useServices();
  return (
    <header className="nav-header">
      <StateLink to="main.home">
        <img src={utilService.loadAssetImage('images/header-logo.svg')} alt={lang.values.clientName} height="32" />
      </StateLink>
      <CartButton />
    </header>
  );
}
