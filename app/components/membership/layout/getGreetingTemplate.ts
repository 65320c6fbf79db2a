/** A text that speaks to the shopper by `user`, for whoever hasn't told his name: "Hi!", not "Hi, !". */
export function getGreetingTemplate(text: string, user = '') {
  if (user) return text;
  const rest = text.replace(/(, )?\$\{user\}(, )?/, '');
  return rest.charAt(0).toUpperCase() + rest.slice(1);
}
