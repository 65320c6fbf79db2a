import type { PlacedTag } from '../../../shell/config/builtin/catalogue';

type Styles = Record<string, string>;

/** The class of a tag's icon, and its colour: that of the disc around it, or of the icon where it stands alone. */
export function getTagIconStyles(tag: Pick<PlacedTag, 'icon' | 'color' | 'circle' | 'fontSize'> | undefined) {
  if (!tag) return undefined;
  const { circle, color, fontSize, icon } = tag;
  const styles: Styles = { [circle === false ? 'color' : 'background-color']: color };
  if (fontSize) styles['font-size'] = fontSize;
  return { iconClass: `tag-icon icon-${icon}`, styles: { icon: styles } };
}

/** The configured look of a tag holds over every style sheet, also over those of a page around the shop. */
export const setImportantStyles = (styles: Styles) => (element: HTMLElement | null) => {
  for (const [name, value] of Object.entries(styles)) element?.style.setProperty(name, value, 'important');
};
