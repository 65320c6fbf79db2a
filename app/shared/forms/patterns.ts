/** True if the pattern matches the whole text. */
export const matchesPattern = (pattern: string, text: string) => new RegExp(`^(?:${pattern})$`, 's').test(text);

export const isEmail = (text: string) => /^[^\s@]+@[^\s@]+$/.test(text);
