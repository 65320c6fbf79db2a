/*
 * Draws one option of a configurable product as a fieldset with a hint and the control for its
 * type. `OptionPicker` finds the control in `PICKERS`. The controls hold no state of their own:
 * they read the current answer from the shared `OptionChoices` object and write changes back
 * through its methods, so a change in one place shows up wherever the object is observed.
 */
import { observer } from 'mobx-react-lite';
import type { ChangeEvent, ReactNode } from 'react';
import { Button } from '../../../shared/kit/Button';
import { Checkbox, Radio } from '../../../shared/kit/Checkbox';
import { formatCurrency } from '../../../shared/kit/currency';
import { TextArea } from '../../../shared/kit/TextArea';
import { TextField } from '../../../shared/kit/TextField';
import { texts as kitTexts } from '../../../shared/kit/texts';
import { VisuallyHidden } from '../../../shared/kit/VisuallyHidden';
import type { ConfigChoice, ConfigOption } from '../../../shared/records/product';
import { useServices } from '../../../shell/services';
import { FileUploader } from './FileUploader';
import type { OptionChoices } from './optionChoices';
import { texts as allTexts } from './texts';

interface PickerProps {
  option: ConfigOption;
  choices: OptionChoices;
}

/** An option of a product, with the control for its type. */
export const OptionPicker = observer(function OptionPicker({ option, choices }: PickerProps) {
  const Picker = PICKERS[option.type];
  return (
    <fieldset className="product-option" data-type={option.type}>
      <legend>
        {option.name} <Hint option={option} choices={choices} />
      </legend>
      <Picker option={option} choices={choices} />
    </fieldset>
  );
});

/** Describes what to enter, or the validation error. */
const Hint = observer(function Hint({ option, choices }: PickerProps) {
  const { lang } = useServices();
  const { anyNumber, optional, optionalUpTo, textRequired, upTo } = allTexts.options;
  const { mandatory, maximum_selection: limit, type } = option;
  const problem = choices.getProblem(option);
  const fillLimit = (text: string) => lang.templateAsString(text, { limit });
  // Used for mandatory options only. A multiple selection with a limit of 3 names that limit; a
  // limit of 0 or none reads as any number.
  const hints = {
    single_selection: '',
    base_selection: '',
    file: '',
    multiple_selection: limit ? fillLimit(upTo) : anyNumber,
    text: textRequired,
    text_field: textRequired,
  };
  // A mandatory option keeps its hint beside an error, while an optional one shows either the hint
  // or the error.
  const hint = mandatory ? hints[type] : !problem && (limit ? fillLimit(optionalUpTo) : optional);
  // For a mandatory text, file or base selection the problem isn't repeated here.
  const showsProblem = !mandatory || type === 'single_selection' || type === 'multiple_selection';
  return (
    <>
      {hint && <small>({hint})</small>} {showsProblem && problem && <small className="invalid">({problem})</small>}
    </>
  );
});

/**
 * Zero, null and undefined all give an empty string, so items at no extra cost show no price.
 */
const formatExtraPrice = (price: number | null | undefined) => (price ? `+${formatCurrency(price)}` : '');

/** The first items of an option, with a "See More" button. */
const OptionItems = observer(function OptionItems({
  option,
  choices,
  children,
}: PickerProps & { children: (item: ConfigChoice) => ReactNode }) {
  const texts = allTexts.options;
  // The button below disappears once as many items are visible as the option has. The results of
  // `children` are rendered as an array, so each caller must set a key.
  const items = choices.getVisibleItems(option);
  return (
    <>
      <div className="option-items">{items.map(children)}</div>
      {items.length < (option.items?.length ?? 0) && (
        <Button variant="link" onClick={() => choices.showMore(option)}>
          {texts.seeMore}
        </Button>
      )}
    </>
  );
});

const ItemLabel = ({ name, price }: { name: string; price: string }) => (
  <>
    {name} {price && <b>{price}</b>}
  </>
);

/**
 * Not an observer itself: the function passed as children runs during the render of `OptionItems`,
 * which is one, so reads of `choices` are tracked there.
 */
function RadioItems(props: PickerProps) {
  const { option, choices } = props;
  // A base selection shows the full price: a base price of 10 and an item price of 2 give 12.
  // Other items show just the extra 2 with a plus sign.
  const formatItemPrice = ({ price = 0 }: ConfigChoice) =>
    option.type === 'base_selection' ? formatCurrency(choices.basePrice + price) : formatExtraPrice(price);
  return (
    <OptionItems {...props}>
      {(item) => {
        // Holds the state of the last render, so the click that chooses an item still sees false
        // and doesn't clear it at once. An already checked radio fires no change event, which is
        // why deselecting depends on `onClick`.
        const isChosen = choices.isChosen(option, item);
        return (
          <Radio
            key={item.id}
            name={String(option.id)}
            checked={isChosen}
            onChange={() => choices.choose(option, item)}
            // A second click deselects an optional choice.
            onClick={() => isChosen && !option.mandatory && choices.clear(option)}
            labelText={<ItemLabel name={item.name} price={formatItemPrice(item)} />}
          />
        );
      }}
    </OptionItems>
  );
}

function CheckboxItems(props: PickerProps) {
  const { option, choices } = props;
  return (
    <OptionItems {...props}>
      {(item) => {
        // When the option is full, only boxes that aren't chosen are disabled; the chosen ones
        // stay usable, so the shopper can swap items.
        const isChosen = choices.isChosen(option, item);
        return (
          <Checkbox
            key={item.id}
            checked={isChosen}
            disabled={!isChosen && choices.isFull(option)}
            onChange={() => choices.toggle(option, item)}
            labelText={<ItemLabel name={item.name} price={formatExtraPrice(item.price)} />}
          />
        );
      }}
    </OptionItems>
  );
}

const TextInput = observer(function TextInput({ option, choices }: PickerProps) {
  const { lang } = useServices();
  const { default: placeholder, max_length: limit, name, price, type } = option;
  // 'text' gets the `TextField` control and 'text_field' the `TextArea`, contrary to what the
  // names suggest.
  const Field = type === 'text' ? TextField : TextArea;
  const text = choices.getText(option);
  // With a limit of 50 and 42 characters typed, 8 remain, which is near the limit. Without a limit
  // the result is meaningless, but the counter isn't drawn then.
  const remaining = (limit ?? 0) - text.length;
  // Near the limit the counter becomes a status region, so screen readers announce the remaining
  // characters then and not from the first key.
  const isNearLimit = remaining <= 10;
  return (
    <>
      <Field
        label={name}
        hideLabel
        value={text}
        placeholder={placeholder}
        maxLength={limit || undefined}
        onChange={({ target }: ChangeEvent<HTMLInputElement | HTMLTextAreaElement>) =>
          choices.setText(option, target.value)
        }
      />
      <div className="option-text-facts">
        {price ? <b>+ {formatCurrency(price)}</b> : null}
        {limit ? (
          <span className={isNearLimit ? 'alert' : undefined} role={isNearLimit ? 'status' : undefined}>
            <span aria-hidden="true">
              {remaining}/{limit}
            </span>
            <VisuallyHidden>{lang.templateAsString(kitTexts.charactersLeft, { count: remaining })}</VisuallyHidden>
          </span>
        ) : null}
      </div>
    </>
  );
});

/**
 * The upload is kept in `choices`, and `FileUploader` gets each new state back through `value`.
 */
const FileInput = observer(function FileInput({ option, choices }: PickerProps) {
  return (
    <FileUploader
      value={choices.getUpload(option)}
      onChange={(upload) => choices.setUpload(option, upload)}
      price={option.price}
    />
  );
});

/**
 * Needs an entry for each option type, as React can't render an undefined component. It comes last
 * because the constants it refers to must be initialized first; `OptionPicker` reads it only when
 * rendering.
 */
const PICKERS = {
  single_selection: RadioItems,
  base_selection: RadioItems,
  multiple_selection: CheckboxItems,
  text: TextInput,
  text_field: TextInput,
  file: FileInput,
};
