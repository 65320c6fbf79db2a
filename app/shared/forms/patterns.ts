/** Whether the whole text has the form that the configuration gives. */
export const matchesPattern = (pattern: string, text: string) => new RegExp(`^(?:${pattern})$`, 's').test(text);

export const isEmail = (text: string) => /^[^\s@]+@[^\s@]+$/.test(text);
