import DOMPurify, { type Config } from 'dompurify';
import { findTemplate, rejectExternalFiles } from './siteTemplate';

const SCRIPT = 'kovra-script';

/** The whole look and its forms stay. Handlers in attributes, addresses that are scripts and foreign pages go. */
function sanitize(html: string, options: Config) {
  const fragment = DOMPurify.sanitize(html, {
    ADD_ATTR: ['target'],
    CUSTOM_ELEMENT_HANDLING: {
      tagNameCheck: (name: string) => name.includes('-'),
      attributeNameCheck: (name: string) => !name.startsWith('on'),
    },
    FORCE_BODY: true,
    ...options,
    RETURN_DOM_FRAGMENT: true,
  });
  return fragment ?? document.createDocumentFragment();
}

/** Runs as soon as it stands in the page. */
function createScript(element: Element) {
  const script = document.createElement('script');
  for (const { name, value } of element.attributes) if (!name.startsWith('on')) script.setAttribute(name, value);
  script.text = element.textContent ?? '';
  return script;
}

/** What a template holds. The shop's own elements stand outside of its tree, where the shop's styles reach them. */
export function buildTemplateFragment(template: HTMLTemplateElement) {
  rejectExternalFiles(template);
  const scripts = [...template.content.querySelectorAll(SCRIPT)];
  for (const script of scripts) script.remove();
  // In a tree of its own no name hides one of the page's.
  const fragment = sanitize(template.innerHTML, { SANITIZE_DOM: false });
  const slots: Element[] = [];
  for (const element of fragment.querySelectorAll('*')) {
    // Those within another have moved with it.
    if (!element.localName.includes('kovra-') || !fragment.contains(element)) continue;
    const slot = document.createElement('slot');
    slot.name = `kovra-${crypto.randomUUID()}`;
    element.replaceWith(slot);
    element.slot = slot.name;
    slots.push(element);
  }
  fragment.append(...scripts.map(createScript));
  return { fragment, slots };
}

export function attachTemplateToShadowRoot(host: HTMLElement, template: HTMLTemplateElement) {
  host.dataset.shadowRoot = 'kovra-shadow-dom-root';
  const { fragment, slots } = buildTemplateFragment(template);
  const root = host.attachShadow({ mode: 'open' });
  host.append(...slots);
  root.append(fragment);
  return root;
}

/** Puts a header or footer into the element. Returns the root of its tree. */
export function mountSiteMarkup(element: HTMLElement, html: string): ParentNode {
  const template = findTemplate(html);
  if (!template) {
    // Its styles would reach the whole shop.
    element.append(sanitize(html, { FORBID_TAGS: ['style', SCRIPT], ADD_FORBID_CONTENTS: [SCRIPT] }));
    return element;
  }
  const host = document.createElement('div');
  element.append(host);
  return attachTemplateToShadowRoot(host, template);
}
