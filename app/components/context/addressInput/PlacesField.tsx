/*
 * Connects a text field to the places library and describes the library's suggestion list to
 * screen readers. Once the script has loaded, an effect attaches the library to the input, and
 * `adoptSuggestionList` moves the list into the field. Observers then report the number of rows,
 * from which the combobox attributes and the spoken message follow. A chosen place goes to
 * `onPlace` together with the text in the input.
 */
import { observer } from 'mobx-react-lite';
import { type ComponentProps, useEffect, useEffectEvent, useRef, useState } from 'react';
import { TextField } from '../../../shared/kit/TextField';
import { LiveRegion, VisuallyHidden } from '../../../shared/kit/VisuallyHidden';
import { useServices } from '../../../shell/services';
import { AddressSearchService, type AutocompleteAddress } from './addressSearchService';
import './PlacesField.css';
import { texts } from './texts';

const LIST_ID = 'autocomplete-results';

interface PlacesFieldProps extends ComponentProps<typeof TextField> {
  onPlace: (address: AutocompleteAddress, typed: string) => void;
  /** Called if the places library can't be loaded. The field works without suggestions. */
  onLibraryFailure?: (failure: unknown) => void;
}

/** Address field with suggestions from the places library. Only one per page is supported. */
export const PlacesField = observer(function PlacesField({ onPlace, onLibraryFailure, ...field }: PlacesFieldProps) {
  const services = useServices();
  const { lang } = services;
  const box = useRef<HTMLDivElement>(null);
  const [count, setCount] = useState(0);
  const [active, setActive] = useState<string>();
  // As an effect event this calls the latest `onPlace`, so a new callback from the parent doesn't
  // make the effect attach the library again. The text is read from the input because the library
  // writes the chosen suggestion there itself.
  const choose = useEffectEvent((address: AutocompleteAddress) =>
    onPlace(address, box.current?.querySelector('input')?.value ?? ''),
  );
  const fail = useEffectEvent((failure: unknown) => onLibraryFailure?.(failure));

  useEffect(() => {
    const { mobileService } = services;
    const addressSearchService = services.get(AddressSearchService);
    const cleanups: (() => void)[] = [];
    // The script can finish loading after the cleanup has run. Without this flag, listeners and
    // observers would then be set up that nothing ends.
    let isUnmounted = false;
    addressSearchService.sdkLoaded.then(
      () => {
        const input = box.current?.querySelector('input');
        if (isUnmounted || !box.current || !input) return;
        cleanups.push(addressSearchService.addAutoCompleteWidget(input, choose));
        cleanups.push(adoptSuggestionList(box.current, mobileService.isMobileApp(), setCount));
        // The library only sees `input` events from now on: repeat the one for text that is already there.
        if (input.value && input === document.activeElement) input.dispatchEvent(new Event('input', { bubbles: true }));
      },
      (failure) => isUnmounted || fail(failure),
    );
    return () => {
      isUnmounted = true;
      for (const end of cleanups) end();
    };
  }, [services]);

  // Only a default, as it stands before the spread: an `aria-label` from the caller wins. The
  // attributes after the spread can't be replaced.
  const label = `${texts.aria.enter} ${texts.address}`;
  return (
    <div ref={box} className="places-field">
      <TextField
        aria-label={label}
        {...field}
        role="combobox"
        aria-autocomplete="list"
        aria-haspopup="listbox"
        aria-expanded={count > 0}
        aria-controls={count ? LIST_ID : undefined}
        aria-activedescendant={active}
        help={
          <VisuallyHidden id="address-autocomplete-instructions">
            {texts.aria.addressAutocompleteInstructions}
          </VisuallyHidden>
        }
        onKeyUp={() => setActive(box.current?.querySelector('.pac-item-selected')?.id)}
        onBlur={(event) => {
          setActive(undefined);
          // This handler takes the place of the one in the spread props, which therefore has to be
          // called here.
          field.onBlur?.(event);
        }}
      />
      <LiveRegion assertive>
        {count > 0 && lang.templateAsString(texts.aria.addressAutocompleteResultsMessage, { number: count })}
      </LiveRegion>
    </div>
  );
});

/** Moves the library's suggestion list from `body` into the field and adds the missing ARIA attributes. */
function adoptSuggestionList(box: HTMLElement, isApp: boolean, onCount: (count: number) => void) {
  function describe(list: Element) {
    const rows = [...list.children].filter((row) => row.matches('.pac-item')) as HTMLElement[];
    for (const row of rows) {
      // `aria-activedescendant` needs an id for each row, and an id can't contain spaces: `1 Main
      // Street` becomes `1MainStreet`.
      row.id = row.textContent?.replace(/\s/g, '') ?? '';
      row.role = 'option';
      // Screen readers on phones move from row to row by focus.
      if (isApp) row.tabIndex = 0;
    }
    onCount(rows.length);
  }
  // The first record is enough, because all records concern the same list and `describe` reads its
  // current rows.
  const rowsChange = new MutationObserver(([change]) => change && describe(change.target as Element));
  const pageChanges = new MutationObserver(adoptList);

  // Runs once directly and then after each change to the children of `body`, until the list is
  // there. It works whether the library adds the list before or after this setup.
  function adoptList() {
    const list = document.querySelector<HTMLElement>('body > .pac-container');
    if (!list) return;
    pageChanges.disconnect();
    Object.assign(list, { id: LIST_ID, role: 'listbox' });
    list.addEventListener('touchstart', (event) => event.stopPropagation());
    box.append(list);
    // Only added and removed rows are observed, so the attributes that `describe` sets don't
    // trigger it again.
    rowsChange.observe(list, { childList: true });
    // Rows that were in the list before the observer started cause no record.
    describe(list);
  }
  pageChanges.observe(document.body, { childList: true });
  adoptList();
  return () => {
    pageChanges.disconnect();
    rowsChange.disconnect();
  };
}
