/** Removes `${user}` from the template if the name is unknown: "Hi!" instead of "Hi, !". */
export function getGreetingTemplate(text: string, user = '') {
  if (user) return text;
  const rest = text.replace(/(, )?\$\{user\}(, )?/, '');
  return rest.charAt(0).toUpperCase() + rest.slice(1);
}
