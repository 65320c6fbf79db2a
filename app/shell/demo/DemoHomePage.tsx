/*
 * Renders the home page for desktop builds that enable it, and nothing otherwise. Once it is
 * shown, it fetches the category list and hands the aisles just the categories without a parent.
 */
import { useEffect, useState } from 'react';
import { Aisles } from '../../components/content/home/Aisles';
import { Quickshop } from '../../components/filters/tags/Quickshop';
import type { CatalogCategory } from '../../components/shop/categories/categoryTree';
import { useServices } from '../services';
import '../../components/content/home/HomePage.css';

/** The home page in its newer form, in builds that show it. */
export function DemoHomePage() {
  const { catalogCategoriesService, config, mobileService } = useServices();
  const [categories, setCategories] = useState<CatalogCategory[]>([]);
  const isShown = config.react.enableHomePage && !mobileService.isMobile;
  useEffect(() => {
    // On failure the list stays empty and the page still renders. While the page is hidden, no
    // request is sent.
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
}
