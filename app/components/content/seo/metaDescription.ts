/** Sets the description that search engines show for the page. */
export function setMetaDescription(text = '') {
  let element = document.head.querySelector<HTMLMetaElement>('meta[name="description"]');
  if (!element) {
    element = document.createElement('meta');
    element.name = 'description';
    document.head.append(element);
  }
  element.content = text;
}
