/** The template that a header or footer of the retailer's web site stands in. Some are plain markup. */
export function findTemplate(html: string) {
  const page = new DOMParser().parseFromString(html, 'text/html');
  const template = page.querySelector<HTMLTemplateElement>(':is(head, body) > template');
  if (template) rejectExternalFiles(template);
  return template;
}

/** Its scripts have a tag of their own, and its styles stand in it. */
export function rejectExternalFiles({ content }: HTMLTemplateElement) {
  const rejected = content.querySelector('link, script');
  if (rejected) throw new Error(`${rejected.tagName.toUpperCase()} TAGS not supported inside templates.`);
}
