/*
 * Tests the kit's components in a simulated page, mostly through roles, labels and visible text as
 * a user would find them. `show` renders most of them with the services of a newly started
 * storefront and unmounts them after the test. Tests of delays use fake timers and restore the
 * real ones at the end; tests of components that load or close asynchronously wait with `findBy…`,
 * `waitFor` or `expect.poll`.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { type ComponentProps, type ReactNode, useState } from 'react';
import { expect, onTestFinished, test, vi } from 'vitest';
import { type ConfigLayer, createStartConfig } from '../../shell/config/config';
import { lazyComponent } from '../../shell/lazyLoading';
import { ServicesContext } from '../../shell/services';
import { startStorefront } from '../../shell/start';
import { Alert } from './Alert';
import { Button } from './Button';
import { DropdownMenu } from './DropdownMenu';
import { HelpTip } from './HelpTip';
import { Image } from './Image';
import { LayerFailure } from './LayerFailure';
import { MaskedField } from './MaskedField';
import { NumberField } from './NumberField';
import { pageNumbers } from './Pager';
import { Popover } from './Popover';
import { Select } from './Select';
import { Tabs } from './Tabs';
import { TextField } from './TextField';
import { Typeahead } from './Typeahead';
import { themeTokens } from './themeTokens';
import { useTrigger } from './useTrigger';

/**
 * Returns the services along with the render result, because `rerender` replaces the whole tree: a
 * test that calls it has to wrap the page in `ServicesContext` again, with the same services.
 */
function show(page: ReactNode) {
  const services = startStorefront();
  const shown = render(<ServicesContext value={services}>{page}</ServicesContext>);
  onTestFinished(shown.unmount);
  return { services, ...shown };
}

// The rows cover both ends and the places where a gap appears. On page 4 of 10, the pages 2 to 6
// around it directly follow page 1, so there is no gap on the left; on page 5 they are 3 to 7, and
// page 2 is replaced by a gap.
test.each([
  [1, 10, '1 2 3 4 5 … 10'],
  [3, 10, '1 2 3 4 5 … 10'],
  [4, 10, '1 2 3 4 5 6 … 10'],
  [5, 10, '1 … 3 4 5 6 7 … 10'],
  [8, 10, '1 … 6 7 8 9 10'],
  [3, 5, '1 2 3 4 5'],
])('`pageNumbers` for page %i of %i returns %s', (page, totalPages, expected) => {
  const numbers = pageNumbers(page, totalPages, 5);
  // Gaps are falsy entries in the result.
  expect(numbers.map((number) => number || '…').join(' ')).toBe(expected);
});

test('`MaskedField` keeps text that was typed before its chunk was loaded', async () => {
  const onChange = vi.fn();
  show(<MaskedField label="Date" mask="00/00/0000" value="" onChange={onChange} />);
  // Fired right after the first render, without waiting for the mask to load. The later call must
  // have both the plain text and the masked text.
  fireEvent.input(screen.getByLabelText('Date'), { target: { value: '01021980' } });
  await expect.poll(() => onChange).toHaveBeenCalledWith('01021980', '01/02/1980');
});

test('`Alert` remembers that it was closed', async () => {
  const notice = (id: string, onClose?: () => void) => (
    <Alert closeable rememberCloseStatusById={id} onClose={onClose}>
      Notice {id}
    </Alert>
  );
  const { services, unmount } = show([notice('a'), notice('b')].map((one, index) => <div key={index}>{one}</div>));
  await screen.findByText('Notice b');
  // The buttons are collected once, before the first click, so closing a notice does not change
  // the loop. It closes "a" and then "b"; the stored list has the latest one first.
  for (const button of screen.getAllByRole('button')) await userEvent.click(button);
  expect(JSON.parse((await services.storage.getItem('alert_closes')) ?? '')).toEqual(['b', 'a']);
  unmount();

  // The second `show` starts new services, so the closed state has to outlast the first ones. A
  // notice that was closed earlier still calls `onClose`, so that its parent learns of it.
  const wasClosed = vi.fn();
  show(notice('a', wasClosed));
  await expect.poll(() => wasClosed.mock.calls.length).toBe(1);
  expect(screen.queryByText('Notice a')).toBeNull();
});

test('`Image` shows the fallback after an error, and retries ever less often, and when the browser is online again', () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  show(<Image src="/milk.png" fallback="/none.png" alt="Milk" />);
  const image = screen.getByAltText('Milk');
  // Several errors in a row must end at the fallback, and the first retry is still due within 3
  // seconds.
  for (const _ of [1, 2, 3]) fireEvent.error(image);
  expect(image.getAttribute('src')).toBe('/none.png');
  // Each retry puts the original URL back and fails again, which makes the next wait longer.
  for (const delay of [3000, 12_000]) {
    act(() => vi.advanceTimersByTime(delay));
    expect(image.getAttribute('src')).toBe('/milk.png');
    fireEvent.error(image);
  }
  // The wait that was enough for the second retry is too short for the third, so the fallback is
  // still there. The `online` event then retries without any further wait.
  act(() => vi.advanceTimersByTime(12_000));
  expect(image.getAttribute('src')).toBe('/none.png');
  fireEvent(window, new Event('online'));
  expect(image.getAttribute('src')).toBe('/milk.png');
});

test('a loading `Button` keeps the focus and ignores clicks', async () => {
  const [onClick, onSubmit] = [vi.fn(), vi.fn()];
  const form = (loading: boolean) => (
    <form onSubmit={onSubmit}>
      <Button type="submit" loading={loading} onClick={onClick}>
        Save
      </Button>
    </form>
  );
  const { rerender, services } = show(form(false));
  const button = screen.getByRole('button', { name: 'Save' });
  button.focus();
  // Rendering the same tree with the same services lets React keep the button element. A new
  // element would not have the focus.
  rerender(<ServicesContext value={services}>{form(true)}</ServicesContext>);
  // Enter on a focused submit button normally clicks it and submits the form, so one key covers
  // both handlers.
  await userEvent.keyboard('{Enter}');
  expect(document.activeElement).toBe(button);
  expect([onClick, onSubmit].map((called) => called.mock.calls.length)).toEqual([0, 0]);
});

test('a tooltip opens when the mouse rests on its control, not when the mouse crosses it', async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  show(<HelpTip label="Fees">For bags</HelpTip>);
  const sign = screen.getByRole('button', { name: 'Fees' });
  // The async variant also lets promises settle between timers, and `act` applies the state
  // updates they cause.
  const wait = (time: number) => act(() => vi.advanceTimersByTimeAsync(time));
  fireEvent.mouseEnter(sign);
  // The mouse is over the control for 500 ms in total, but it never rests for more than 100 ms.
  for (let count = 0; count < 5; count++) {
    fireEvent.mouseMove(sign);
    await wait(100);
  }
  expect(screen.queryByText('For bags')).toBeNull();
  // Leaving has to cancel the pending opening: even a full second later nothing may appear.
  fireEvent.mouseLeave(sign);
  await wait(1000);
  expect(screen.queryByText('For bags')).toBeNull();
  fireEvent.mouseEnter(sign);
  fireEvent.mouseMove(sign);
  await wait(1000);
  expect(screen.getByText('For bags')).toBeTruthy();
});

test('a `HelpTip` opened by touch stays open until the next touch outside', async () => {
  show(
    <>
      <HelpTip label="Fees">For bags</HelpTip>
      <p>Total</p>
    </>,
  );
  const user = userEvent.setup();
  const sign = screen.getByRole('button', { name: 'Fees' });
  // Presses and releases one finger on the sign.
  await user.pointer({ keys: '[TouchA]', target: sign });
  await screen.findByRole('tooltip');
  // Leaving with the mouse must not close a tooltip that was opened by touch. Only the touch on
  // "Total" below may do so.
  fireEvent.mouseLeave(sign.parentElement as Element);
  expect(screen.getByRole('tooltip').textContent).toContain('For bags');
  await user.pointer({ keys: '[TouchA]', target: screen.getByText('Total') });
  await waitFor(() => expect(screen.queryByRole('tooltip')).toBeNull());
});

test('tabbing out of a `Popover` closes it and focuses its button', async () => {
  show(
    <main>
      <Popover label="Lists" trigger={(trigger) => <Button {...trigger}>Save</Button>}>
        <button type="button">Weekly basics</button>
      </Popover>
      <a href="#next">Next product</a>
    </main>,
  );
  const user = userEvent.setup();
  await user.click(screen.getByRole('button', { name: 'Save' }));
  const choice = await screen.findByRole('button', { name: 'Weekly basics' });
  // Goes through Tab and then Shift+Tab, since the popover can be left at either end. The link
  // after it offers another target for the focus, which must still return to the button.
  for (const shift of [false, true]) {
    // The first round closed the popover, so the second has to open it again.
    if (shift) await user.click(screen.getByRole('button', { name: 'Save' }));
    act(() => screen.getByRole('button', { name: 'Weekly basics' }).focus());
    await user.tab({ shift });
    await waitFor(() => expect(document.activeElement?.textContent).toBe('Save'));
    expect(choice.isConnected).toBe(false);
  }
});

test('a layer whose chunk could not be loaded shows an error message, and "Retry" opens it', async () => {
  // Keeps the expected load errors out of the test output.
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const failure = new Error('Failed to fetch');
  const load = vi.fn(async () => () => <p>My lists</p>);
  // The two rejections are used up first; from the third call on, `load` returns the component.
  load.mockRejectedValueOnce(failure).mockRejectedValueOnce(failure);
  const Layer = lazyComponent<Omit<ComponentProps<typeof LayerFailure>, 'onRetry'>>(load, undefined, LayerFailure);
  function Lists() {
    // With `undefined` for `open`, the hook keeps the state itself. `layer` is `null` until the
    // button was clicked, so nothing is loaded before that.
    const { control, layer } = useTrigger('dialog', undefined, undefined);
    return (
      <>
        <Button {...control}>Save</Button>
        {layer && <Layer {...layer} />}
      </>
    );
  }
  const { services } = show(<Lists />);
  const button = screen.getByRole('button', { name: 'Save' });
  await userEvent.click(button);
  await waitFor(() => expect(services.modals.dialogs).toMatchObject([{ props: { title: 'Connection Lost' } }]));
  // The failed layer must have closed: the button may not claim to be expanded while only the
  // error dialog is shown.
  expect(button.ariaExpanded).toBe('false');
  // Closing the dialog without a value stands for "Retry" here. The layer then opens without
  // another click on the button.
  act(() => services.modals.dialogs[0]?.close());
  await screen.findByText('My lists');
});

test('the Tab key closes a menu and focuses its button', async () => {
  show(
    <main>
      <DropdownMenu items={[{ label: 'Print' }]} trigger={(trigger) => <Button {...trigger}>More</Button>} />
      <a href="#next">Next</a>
    </main>,
  );
  const user = userEvent.setup();
  await user.click(screen.getByRole('button', { name: 'More' }));
  const item = await screen.findByRole('menuitem', { name: 'Print' });
  // Puts the focus in the menu first, so that Tab is pressed inside it. The focus must return to
  // the button instead of moving on to the link.
  act(() => item.focus());
  await user.tab();
  await waitFor(() => expect(document.activeElement?.textContent).toBe('More'));
  expect(item.isConnected).toBe(false);
});

test('arrow keys move between `Tabs` without wrapping around', () => {
  const onChange = vi.fn();
  const tabs = [
    { key: 'milk', label: 'Milk' },
    { key: 'bread', label: 'Bread' },
  ];
  const { rerender, services } = show(<Tabs label="Aisles" tabs={tabs} value="milk" onChange={onChange} />);
  fireEvent.keyDown(screen.getByText('Milk'), { key: 'ArrowRight' });
  // The arrow key both moves the focus and reports the key of the new tab.
  expect([document.activeElement?.textContent, onChange.mock.calls]).toEqual(['Bread', [['bread']]]);
  // `value` is controlled, so the test has to pass the new tab itself, as a parent would.
  rerender(
    <ServicesContext value={services}>
      <Tabs label="Aisles" tabs={tabs} value="bread" onChange={onChange} />
    </ServicesContext>,
  );
  fireEvent.keyDown(screen.getByText('Bread'), { key: 'ArrowRight' });
  // Still the single call from the first key press: at the last tab, ArrowRight reports nothing.
  expect(onChange).toHaveBeenCalledOnce();
});

test('an arrow key leaves the focus on the tab, even if its content has a field with `autoFocus`', () => {
  // `key={value}` mounts a new field with each tab, so its `autoFocus` would take the focus on
  // every change if `Tabs` did not prevent it.
  function SignIn() {
    const [value, setValue] = useState('login');
    const tabs = ['login', 'register'].map((key) => ({ key, label: key }));
    return (
      <Tabs label="Sign in" tabs={tabs} value={value} onChange={setValue}>
        <TextField key={value} autoFocus label="Email" />
      </Tabs>
    );
  }
  show(<SignIn />);
  fireEvent.keyDown(screen.getByText('login'), { key: 'ArrowRight' });
  expect(document.activeElement).toBe(screen.getByRole('tab', { name: 'register', selected: true }));
});

test('`NumberField` calls `onChange` on Enter or blur, and only with a number in range', async () => {
  const onChange = vi.fn();
  // The parent never changes `value`, so it stays 5 throughout the test, even after 12.5 was
  // reported.
  show(<NumberField label="Tip" value={5} max={50} onChange={onChange} />);
  const field = screen.getByLabelText<HTMLInputElement>('Tip');
  await userEvent.clear(field);
  await userEvent.type(field, '12.5');
  expect(onChange).not.toHaveBeenCalled();
  await userEvent.type(field, '{Enter}');
  expect(onChange.mock.calls).toEqual([[12.5]]);
  await userEvent.clear(field);
  // 51 is above `max`. The field is marked as invalid while the text is there, and on blur it goes
  // back to 5 without a second call.
  await userEvent.type(field, '51');
  expect(field.getAttribute('aria-invalid')).toBe('true');
  fireEvent.blur(field);
  expect([field.value, onChange.mock.calls.length]).toEqual(['5', 1]);
});

test('`Typeahead` debounces searches and only selects suggestions that were chosen with the arrow keys', () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const [onSearch, onSelect, onSubmit] = [vi.fn(), vi.fn(), vi.fn((event) => event.preventDefault())];
  // Keeps the text in state like a real parent. The suggestions are fixed and do not depend on the
  // search.
  function Search() {
    const [text, setText] = useState('');
    return (
      <form onSubmit={onSubmit}>
        <Typeahead
          label="Search"
          value={text}
          onChange={setText}
          items={['apples', 'apricots']}
          itemKey={String}
          renderItem={String}
          {...{ onSearch, onSelect }}
        />
      </form>
    );
  }
  show(<Search />);
  const field = screen.getByRole('combobox');
  const type = (value: string) => fireEvent.change(field, { target: { value } });
  const press = (key: string) => fireEvent.keyDown(field, { key });
  // Two characters are below the default `minLength` of 3: neither a search nor a list, however
  // long the wait.
  type('ap');
  act(() => vi.advanceTimersByTime(1_000));
  expect([onSearch.mock.calls.length, field.getAttribute('aria-expanded')]).toEqual([0, 'false']);
  // The second change restarts the delay of 400 ms, so only "appl" is searched, and not a
  // millisecond early.
  type('app');
  type('appl');
  act(() => vi.advanceTimersByTime(399));
  expect(onSearch).not.toHaveBeenCalled();
  act(() => vi.advanceTimersByTime(1));
  expect(onSearch.mock.calls).toEqual([['appl']]);

  // `fireEvent` returns false if the default was prevented. Here it is true: without a highlighted
  // suggestion, Enter is left to the form.
  expect(press('Enter')).toBe(true);
  expect(onSelect).not.toHaveBeenCalled();
  // With two items the index goes from -1 to 0, back to -1, and then around to 1, which is
  // "apricots".
  for (const key of ['ArrowDown', 'ArrowUp', 'ArrowUp']) press(key);
  expect(press('Enter')).toBe(false);
  expect(onSelect.mock.calls).toEqual([['apricots']]);
});

test('`themeTokens` includes configured colors, radii and typography', () => {
  // The dark brand color is set twice, as "brown" in `theme` and as "black" in `tesselTheme`; the
  // latter must win. Of the font list only the first family is kept.
  const retailerConfig: ConfigLayer = {
    theme: {
      color: { brand: { primary: { regular: 'red', dark: 'maroon', extraDark: 'brown' } } },
      font: { family: { primary: '"Own Sans", sans-serif' } },
    },
    tesselTheme: {
      colors: { brandPrimaryExtraDark: 'black', systemGrayscale20: 'silver' },
      radius: { r8: '0' },
      typography: { bodyMedium1: { fontSize: '18px' } },
    },
  };
  const tokens = themeTokens(createStartConfig({ __KOVRA_FRONTEND_CONFIG__: retailerConfig }));
  // Other tokens may exist; only these are compared.
  expect(tokens).toMatchObject({
    '--color-primary': 'red',
    '--color-primary-dark': 'maroon',
    '--color-primary-extra-dark': 'black',
    '--color-grey-20': 'silver',
    '--radius-r8': '0',
    '--type-bodyMedium1': '18px',
    '--font-retailer': '"Own Sans"',
  });
});

// "nc" matches no option. A plain select would then show "One", as if it had been chosen; this one
// has to show the placeholder or nothing. A matching value takes precedence over the placeholder.
test.each([
  ['nc', 'Choose', 'Choose'],
  ['nc', undefined, ''],
  [2, 'Choose', 'Two'],
])('`Select` with value %s and placeholder %s shows "%s"', (value, placeholder, shown) => {
  const options = [
    { value: 1, label: 'One' },
    { value: 2, label: 'Two' },
  ];
  render(
    <ServicesContext value={startStorefront()}>
      <Select label="State" onChange={() => {}} {...{ options, placeholder, value }} />
    </ServicesContext>,
  );
  const select = screen.getByRole('combobox', { name: 'State' }) as HTMLSelectElement;
  expect(select.selectedOptions[0]?.textContent).toBe(shown);
});
