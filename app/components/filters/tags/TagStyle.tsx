/*
 * Draws a tag's icon, with its name hidden visually but kept for screen readers. An id is first
 * resolved by `TagsService`, while a tag object is used as given. `getTagIconStyles` then assigns
 * the tag's color, which a ref sets as `!important`; the second color is an ordinary inline style
 * on the same element.
 */
import { observer } from 'mobx-react-lite';
import type { ComponentProps } from 'react';
import { FontIcon } from '../../../shared/kit/Icon';
import { VisuallyHidden } from '../../../shared/kit/VisuallyHidden';
import type { PlacedTag, TagLocation } from '../../../shell/config/builtin/catalog';
import { useServices } from '../../../shell/services';
import { TagName } from './TagName';
import { getTagIconStyles, setImportantStyles } from './tagIconStyles';
import './TagStyle.css';

interface TagStyleProps extends Omit<ComponentProps<'span'>, 'ref' | 'style'> {
  /** A tag, or the id of one. */
  tag: PlacedTag | string;
  /**
   * Only used if `tag` is an id.
   */
  tagLocation?: TagLocation;
}

/** Badge of a tag: an icon, by default on a colored circle. */
export const TagStyle = observer(function TagStyle({
  tag: given,
  tagLocation,
  className = '',
  ...badge
}: TagStyleProps) {
  const { tagsService } = useServices();
  const tag = typeof given === 'string' ? tagsService.byVal(given, tagLocation) : given;
  const iconStyles = getTagIconStyles(tag);
  // An unknown id or a tag without an icon leaves an empty badge, which still gets the caller's
  // props.
  if (!iconStyles || !tag?.icon) return <span {...badge} className={`tag-style hide-empty ${className}`} />;
  const { backgroundColor = '#FFFFFF', circle, name } = tag;
  // Only an explicit `false` removes the circle. The two colors then swap: `color` moves from the
  // circle to the icon, and `backgroundColor` from the icon to the background.
  const isPlain = circle === false;
  return (
    <span
      {...badge}
      ref={setImportantStyles(iconStyles.styles.icon)}
      className={`tag-style ${className}`}
      data-plain={isPlain || undefined}
      style={isPlain ? { backgroundColor } : { color: backgroundColor }}
    >
      <VisuallyHidden>{name || <TagName id={tag.id} />}</VisuallyHidden>
      <FontIcon className={iconStyles.iconClass} />
    </span>
  );
});
