/*
 * Shows the quick shop tags and the top-level categories, provided that the setting is on and the
 * device isn't mobile; otherwise it renders nothing.
 */
import { observer } from 'mobx-react-lite';
import { useFetched } from '../../shared/hooks/useFetched';
import { useServices } from '../../shell/services';
import { Aisles } from '../content/home/Aisles';
import { Quickshop } from '../filters/tags/Quickshop';
import '../content/home/HomePage.css';

/** Home page with `react.enableHomePage`. */
export const DemoHomePage = observer(function DemoHomePage() {
  const { catalogCategoriesService, config, mobileService } = useServices();
  const isShown = config.react.enableHomePage && !mobileService.isMobile;
  // Hooks must run on every render, so the condition sits inside the callback and not before it.
  const { value: categories = [] } = useFetched(String(isShown), async () =>
    isShown ? catalogCategoriesService.fetchCategories() : [],
  );
  if (!isShown) return null;
  return (
    <main className="home">
      <p>REACT</p>
      <Quickshop />
      <Aisles categories={categories.filter((category) => !category.parent_id)} />
    </main>
  );
});
