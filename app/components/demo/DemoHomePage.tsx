import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { useServices } from '../../shell/services';
import { Aisles } from '../content/home/Aisles';
import { Quickshop } from '../filters/tags/Quickshop';
import type { CatalogCategory } from '../shop/categories/categoryTree';
import '../content/home/HomePage.css';

/** Home page with `react.enableHomePage`. */
export const DemoHomePage = observer(function DemoHomePage() {
  const { catalogCategoriesService, config, mobileService } = useServices();
  const [categories, setCategories] = useState<CatalogCategory[]>([]);
  const isShown = config.react.enableHomePage && !mobileService.isMobile;
  useEffect(() => {
    if (isShown) catalogCategoriesService.fetchCategories().then(setCategories, () => {});
  }, [catalogCategoriesService, isShown]);
  if (!isShown) return null;
  return (
    <main className="home">
      <p>REACT</p>
      <Quickshop />
      <Aisles categories={categories.filter((category) => !category.parent_id)} />
    </main>
  );
});
