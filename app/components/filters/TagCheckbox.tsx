/*
 * Renders one tag as a checkbox and logs clicks on it to analytics. The caller controls the
 * checked state and `onChange` through the remaining checkbox props.
 */
import { observer } from 'mobx-react-lite';
import { Checkbox, type CheckboxProps } from '../../shared/kit/Checkbox';
import type { PlacedTag, TagLocation } from '../../shell/config/builtin/catalog';
import { useServices } from '../../shell/services';
import { TagStyle } from './tags/TagStyle';
import './TagCheckbox.css';

interface TagCheckboxProps extends CheckboxProps {
  tag: PlacedTag;
  tagLocation?: TagLocation;
  /** Identifies the tag in analytics. */
  clickName?: string;
}

/** Checkbox that filters a list by a tag. */
export const TagCheckbox = observer(function TagCheckbox({
  tag: { id, name },
  tagLocation,
  clickName = id,
  ...checkbox
}: TagCheckboxProps) {
  // `id` stands before the spread props, so a caller can replace it. `className`, `labelText` and
  // `onClick` stand after them and win over the caller's.
  const { analytics } = useServices();
  return (
    <Checkbox
      id={`tag-${id}`}
      {...checkbox}
      className={`tag ${id}`}
      labelText={
        <span className="tag-label">
          <TagStyle tag={id} tagLocation={tagLocation} aria-hidden />
          {name}
        </span>
      }
      onClick={() => analytics.logEvent(`tag filter ${clickName}`, 'click')}
    />
  );
});
