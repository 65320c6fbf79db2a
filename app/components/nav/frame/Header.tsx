/*
 * Renders a row with the logo, links to the categories, the flyer and the search, and the cart
 * button, followed by one link per root category. It keeps no state of its own: categories and
 * texts come from the services, and as an observer it renders again when observable values among
 * them change.
 */
import { observer } from 'mobx-react-lite';
import { ButtonLink } from '../../../shared/kit/Button';
import { StateLink } from '../../../shell/StateLink';
import { useServices } from '../../../shell/services';
import { CartButton } from '../../cart/CartButton';
import './Header.css';

/** The ways into the shop, on every page. */
export const Header = observer(function Header() {
  // If there are no root categories, the navigation below stays empty and the row above it still
  // works.
  const { catalogCategoriesService, lang, utilService } = useServices();
  const { departments, weeklyAd } = lang.values;
  return (
    <header>
      <div className="nav-header">
        <StateLink to="main.home">
          <img src={utilService.loadAssetImage('images/header-logo.svg')} alt={lang.values.clientName} height="32" />
        </StateLink>
        <ButtonLink variant="plain" to="main.shop.categories">
          {departments}
        </ButtonLink>
        <ButtonLink variant="plain" to="main.shop.flyer">
          {weeklyAd}
        </ButtonLink>
        <ButtonLink variant="plain" to="main.search">
          {lang.aria.search}
        </ButtonLink>
        <CartButton />
      </div>
      <nav className="nav-departments" aria-label={lang.aria.storeDepartmentsNavigation}>
        {catalogCategoriesService.selectRootCategories().map(({ id, name }) => (
          <StateLink key={id} to="main.shop.category" params={{ category_id: id }}>
            {name}
          </StateLink>
        ))}
      </nav>
    </header>
  );
});
