/** Returns the template that contains the header or footer, or `null` for plain markup. */
export function findTemplate(html: string) {
  const page = new DOMParser().parseFromString(html, 'text/html');
  const template = page.querySelector<HTMLTemplateElement>(':is(head, body) > template');
  if (template) rejectExternalFiles(template);
  return template;
}

/** Throws for external files. Templates use `kovra-script` for scripts and inline styles. */
export function rejectExternalFiles({ content }: HTMLTemplateElement) {
  const rejected = content.querySelector('link, script');
  if (rejected) throw new Error(`${rejected.tagName.toUpperCase()} TAGS not supported inside templates.`);
}
