/*
 * Provides the frame and the building blocks of the filter dialogs: header, scrolling content and
 * buttons, a titled section, and a radio list for sorting. Nothing here stores a choice. Values
 * come in as props and changes go out through callbacks, so the parent decides when they take
 * effect.
 */
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { useAnalyticsProps } from '../../shared/hooks/useAnalyticsProps';
import { Button } from '../../shared/kit/Button';
import { Radio } from '../../shared/kit/Checkbox';
import { DialogBody, DialogButtons, DialogHeader } from '../../shared/kit/Dialog';
import type { SortOption } from '../../shell/config/builtin/catalog';
import { useServices } from '../../shell/services';
import './FilterDialogLayout.css';
import { texts } from './texts';

/**
 * Resetting and applying don't close the dialog by themselves; a parent that wants this has to do
 * it in its callbacks.
 */
interface FilterDialogLayoutProps {
  onClose: () => void;
  closeLabel?: string;
  onReset: () => void;
  onApply: () => void;
  children: ReactNode;
}

/** Header and buttons shared by the two filter dialogs. */
export const FilterDialogLayout = observer(function FilterDialogLayout({
  onClose,
  closeLabel,
  onReset,
  onApply,
  children,
}: FilterDialogLayoutProps) {
  const { analytics } = useServices();
  const { click } = useAnalyticsProps();

  // Logs before `onClose`, as the parent may remove the dialog in that call. The other two buttons
  // get their analytics from `click`.
  function close() {
    analytics.logEvent('filter modal close button', 'click');
    onClose();
  }
  return (
    <div className="filter-window">
      <DialogHeader onClose={close} closeLabel={closeLabel}>
        {texts.filters}
      </DialogHeader>
      <DialogBody>{children}</DialogBody>
      <DialogButtons>
        <Button variant="outline" {...click('filter modal reset button', 'click')} onClick={onReset}>
          {texts.reset}
        </Button>
        <Button {...click('filter modal apply button', 'click')} onClick={onApply}>
          {texts.applyFilters}
        </Button>
      </DialogButtons>
    </div>
  );
});

/**
 * A fieldset with a legend, so that screen readers announce the title together with the controls
 * inside.
 */
export function FilterSection({ title, children }: { title: string; children: ReactNode }) {
  return (
    <fieldset className="filter-window-section">
      <legend>{title}</legend>
      {children}
    </fieldset>
  );
}

interface SortChoiceProps {
  options: readonly SortOption[];
  sort?: string | null;
  onChange: (sort: string) => void;
}

/**
 * Without options the whole section is left out, including its title. The checked radio follows
 * `sort`, so the parent must pass the new value back after `onChange`. If `sort` is null or
 * matches no option, no radio is checked.
 */
export const SortChoice = observer(function SortChoice({ options, sort, onChange }: SortChoiceProps) {
  if (!options.length) return null;
  return (
    <FilterSection title={texts.sortBy}>
      {options.map(({ name, value }) => (
        <Radio
          key={value}
          id={`tag-${value}`}
          name="sortOption"
          labelText={name}
          checked={value === sort}
          onChange={() => onChange(value)}
        />
      ))}
    </FilterSection>
  );
});
