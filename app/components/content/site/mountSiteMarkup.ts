import DOMPurify, { type Config } from 'dompurify';
import { findTemplate, rejectExternalFiles } from './siteTemplate';

const SCRIPT = 'kovra-script';

/** Keeps styles and forms. Removes event handler attributes, `javascript:` URLs and embedded pages. */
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

/** Returns a script element that runs when it is added to the page. */
function createScript(element: Element) {
  const script = document.createElement('script');
  for (const { name, value } of element.attributes) if (!name.startsWith('on')) script.setAttribute(name, value);
  script.text = element.textContent ?? '';
  return script;
}

/**
 * Returns the sanitized content of a template. Widgets are replaced by slots, so that the styles of the shop apply to
 * them.
 */
function buildTemplateFragment(template: HTMLTemplateElement) {
  rejectExternalFiles(template);
  const scripts = [...template.content.querySelectorAll(SCRIPT)];
  for (const script of scripts) script.remove();
  // `SANITIZE_DOM` prevents DOM clobbering, which is not possible from a shadow root.
  const fragment = sanitize(template.innerHTML, { SANITIZE_DOM: false });
  const slots: Element[] = [];
  for (const element of fragment.querySelectorAll('*')) {
    // Skip elements inside another widget, which was already moved.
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

function attachTemplateToShadowRoot(host: HTMLElement, template: HTMLTemplateElement) {
  host.dataset.shadowRoot = 'kovra-shadow-dom-root';
  const { fragment, slots } = buildTemplateFragment(template);
  const root = host.attachShadow({ mode: 'open' });
  host.append(...slots);
  root.append(fragment);
  return root;
}

/** Adds a header or footer to the element. Returns its root node: the shadow root, or the element for plain markup. */
export function mountSiteMarkup(element: HTMLElement, html: string): ParentNode {
  const template = findTemplate(html);
  if (!template) {
    // Without a shadow root the styles would apply to the whole shop.
    element.append(sanitize(html, { FORBID_TAGS: ['style', SCRIPT], ADD_FORBID_CONTENTS: [SCRIPT] }));
    return element;
  }
  const host = document.createElement('div');
  element.append(host);
  return attachTemplateToShadowRoot(host, template);
}
