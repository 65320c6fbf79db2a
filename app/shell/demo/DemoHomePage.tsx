import { useEffect, useState } from 'react';
import type { CatalogCategory } from '../../components/shop/categories/categoryTree';
import { Card } from '../../shared/kit/Card';
import { FontIcon } from '../../shared/kit/Icon';
import { Image } from '../../shared/kit/Image';
import { useServices } from '../services';
import { tagsFor } from './waysToShop';
import './DemoPages.css';

/** The home page in its newer form, in builds that show it. */
export function DemoHomePage() {
  const { config, mobileService } = useServices();
  if (!config.react.enableHomePage || mobileService.isMobile) return null;
  return (
    <main className="demo-page">
      <p>REACT</p>
      <WaysToShop />
      <ShopByAisle />
    </main>
  );
}

const FIRST = 6;

function WaysToShop() {
  const { config, lang, mobileService } = useServices();
  const [isWhole, setIsWhole] = useState(false);
  const tags = tagsFor(config.tags, 'quickshop', mobileService.isMobile);
  return (
    <section>
      <ul className="demo-tags">
        {tags.slice(0, isWhole ? undefined : FIRST).map(({ id, name, icon, color }) => (
          <li key={id}>
            <a href={`/shop/categories?tag=${id}`}>
              <FontIcon className={`icon-${icon}`} style={{ color }} />
              <b>{name}</b>
              {lang.values.shopNow}
              <FontIcon className="icon-chevron-right" />
            </a>
          </li>
        ))}
      </ul>
      {!isWhole && tags.length > FIRST && (
        <button type="button" onClick={() => setIsWhole(true)}>
          {lang.values.showMore}
        </button>
      )}
    </section>
  );
}

function ShopByAisle() {
  const { catalogCategoriesService, lang } = useServices();
  const [categories, setCategories] = useState<CatalogCategory[]>([]);
  useEffect(() => {
    catalogCategoriesService.fetchCategories().then(setCategories, () => {});
  }, [catalogCategoriesService]);
  const aisles = categories.filter((category) => !category.parent_id);
  if (!aisles.length) return null;
  return (
    <section>
      <h2>{lang.values.shopByAisle}</h2>
      <div className="demo-aisles">
        {aisles.map(({ id, name, images }) => (
          <a key={id} href={`/shop/categories/${id}`}>
            <Card>
              <Image src={images.tile ? images.tile.small : undefined} alt="" />
              <b>{name}</b>
              <FontIcon className="icon-chevron-right" />
            </Card>
          </a>
        ))}
      </div>
    </section>
  );
}
