import type { StoreProduct } from '../../../shared/records/product';

/** What search engines read of a page. */
export function setMetaDescription(text: string) {
  let element = document.head.querySelector<HTMLMetaElement>('meta[name="description"]');
  if (!element) {
    element = document.createElement('meta');
    element.name = 'description';
    document.head.append(element);
  }
  element.content = text;
}

export function setItemListJsonLd(_items: { id?: unknown; href?: string }[]) {}

export function setProductJsonLd(_product: StoreProduct, _siteName: string) {}

export function removeJsonLdScript() {}
