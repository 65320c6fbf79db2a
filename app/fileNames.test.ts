/*
 * Compares all module paths in lower case and fails on duplicates, such as `Menu.ts` beside
 * `menu.tsx`.
 */
import { expect, test } from 'vitest';

test('modules of a folder do not only differ in case, because macOS and Windows would load the wrong one', () => {
  const paths = Object.keys(import.meta.glob('../{app,sandbox,tests,bench}/**/*.{ts,tsx}'));
  // Extensions are dropped because imports omit them.
  const modules = paths.map((path) => path.replace(/\.tsx?$/, '').toLowerCase());
  expect(modules.filter((name, index) => modules.indexOf(name) !== index)).toEqual([]);
});
