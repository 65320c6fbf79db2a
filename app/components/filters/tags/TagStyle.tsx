import type { ComponentProps } from 'react';
import { FontIcon } from '../../../shared/kit/Icon';
import { VisuallyHidden } from '../../../shared/kit/VisuallyHidden';
import type { PlacedTag, TagLocation } from '../../../shell/config/builtin/catalogue';
import { useServices } from '../../../shell/services';
import { TagName } from './TagName';
import './TagStyle.css';

interface TagStyleProps extends ComponentProps<'span'> {
  /** The tag, drawn as it is, or the id of one. */
  tag: PlacedTag | string;
  tagLocation?: TagLocation;
}

/** The badge of a tag: a disc with its icon, or the icon alone. */
export function TagStyle({ tag: given, tagLocation, className = '', style, ...badge }: TagStyleProps) {
  const { tagsService } = useServices();
  const tag = typeof given === 'string' ? tagsService.byVal(given, tagLocation) : given;
  if (!tag?.icon) return <span {...badge} className={`tag-style hide-empty ${className}`} />;
  const { backgroundColor = '#FFFFFF', circle, color, fontSize, icon, name } = tag;
  const colors = circle === false ? { color, backgroundColor } : { color: backgroundColor, backgroundColor: color };
  return (
    <span
      {...badge}
      className={`tag-style ${className}`}
      data-plain={circle === false || undefined}
      style={{ ...colors, fontSize, ...style }}
    >
      <VisuallyHidden>{name || <TagName id={tag.id} />}</VisuallyHidden>
      <FontIcon className={`icon-${icon}`} />
    </span>
  );
}
