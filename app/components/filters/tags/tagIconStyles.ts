import type { PlacedTag } from '../../../shell/config/builtin/catalog';

type Styles = Record<string, string>;

/** Returns the icon class of a tag and its color, which applies to the circle or, without a circle, to the icon. */
export function getTagIconStyles(tag: Pick<PlacedTag, 'icon' | 'color' | 'circle' | 'fontSize'> | undefined) {
  if (!tag) return undefined;
  const { circle, color, fontSize, icon } = tag;
  const styles: Styles = { [circle === false ? 'color' : 'background-color']: color };
  if (fontSize) styles['font-size'] = fontSize;
  return { iconClass: `tag-icon icon-${icon}`, styles: { icon: styles } };
}

/** Sets the styles as `!important`, because style sheets of a host page could override them. */
export const setImportantStyles = (styles: Styles) => (element: HTMLElement | null) => {
  for (const [name, value] of Object.entries(styles)) element?.style.setProperty(name, value, 'important');
};
