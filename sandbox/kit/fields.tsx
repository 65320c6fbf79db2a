/*
 * Renders sample form controls in three groups: text-like fields and pickers, choices, and
 * quantity steppers. Controlled samples take a value from `useState` and hand a setter back, while
 * the others start from a default or keep their own state. State stays inside the component that
 * renders it, so an unmount resets it. One fruit list feeds the selects as well as the typeahead's
 * search.
 */
import { useState } from 'react';
import { Button } from '../../app/shared/kit/Button';
import { Checkbox, Switch } from '../../app/shared/kit/Checkbox';
import { MaskedField } from '../../app/shared/kit/MaskedField';
import { NumberField } from '../../app/shared/kit/NumberField';
import { QuantityStepper, StepButton } from '../../app/shared/kit/QuantityStepper';
import { RadioGroup } from '../../app/shared/kit/RadioGroup';
import { OverlaySelect, Select } from '../../app/shared/kit/Select';
import { TextArea } from '../../app/shared/kit/TextArea';
import { TextField } from '../../app/shared/kit/TextField';
import { Typeahead } from '../../app/shared/kit/Typeahead';

const FRUIT = ['Apples', 'Apricots', 'Bananas', 'Blueberries', 'Cherries', 'Grapes', 'Lemons', 'Limes', 'Mangoes'];
/**
 * The value is the position in `FRUIT`, so Apples is 0 and Lemons, the one disabled option, is 6.
 * Inserting a fruit renumbers those after it.
 */
const options = FRUIT.map((label, value) => ({ value, label, disabled: label === 'Lemons' }));

export function Fields() {
  const [date, setDate] = useState('');
  // `undefined` stands for an emptied field, which keeps it distinct from a tip of 0. The bounds 0
  // and 50 are only passed on; nothing here clamps the number.
  const [tip, setTip] = useState<number | undefined>(5);
  const [query, setQuery] = useState('');
  // Stays `undefined` until the first search, whereas a search without a match gives `[]`, so the
  // typeahead can tell the two apart.
  const [found, setFound] = useState<string[]>();
  // The typeahead's filter ignores case and matches anywhere in the name: "an" finds Bananas and
  // Mangoes, "app" only Apples. It sets no minimum length itself. Items are plain strings, so
  // `setQuery` can serve for both typing and selecting.
  return (
    <div className="kit-columns">
      <TextField label="First name" required placeholder="Alex" />
      <TextField label="E-mail" type="email" defaultValue="alex@" error="This address isn't complete" />
      <TextField
        label="Password"
        type="password"
        help="At least 8 characters"
        iconBefore="icon-lock"
        buttonAfter={<Button variant="plain" round iconBefore="icon-eye" aria-label="View Password" />}
      />
      <TextField label="Small" size="small" defaultValue="Small" />
      <TextField label="Read only" readOnly defaultValue="Can't be changed" />
      <TextField label="Disabled" disabled defaultValue="Not now" />
      <MaskedField label="Date of birth" mask="00/00/0000" placeholder="MM/DD/YYYY" value={date} onChange={setDate} />
      <NumberField label="Tip" value={tip} min={0} max={50} onChange={setTip} help="At most 50" />
      <Select label="Province" placeholder="Select a province" defaultValue="" options={options} />
      <Select label="Small select" size="small" options={options} />
      <Typeahead
        label="Search"
        placeholder="Three letters or more"
        value={query}
        onChange={setQuery}
        items={found}
        onSearch={(text) => setFound(FRUIT.filter((name) => name.toLowerCase().includes(text.toLowerCase())))}
        itemKey={(name) => name}
        renderItem={(name) => name}
        onSelect={setQuery}
        noItemsMessage="Nothing found"
      />
      <TextArea label="Note to the shopper" counter maxLength={120} defaultValue="Green bananas, please" />
    </div>
  );
}

export function Choices() {
  // Has to equal the `value` of one of the radio options, or the group starts with nothing to
  // match.
  const [card, setCard] = useState('visa');
  // Shared by the "Allow substitutes" checkbox and the "Order updates" switch, so toggling either
  // one moves both.
  const [on, setOn] = useState(true);
  return (
    <div className="kit-columns">
      <div className="kit-stack">
        <Checkbox labelText="Allow substitutes" checked={on} onChange={(event) => setOn(event.target.checked)} />
        <Checkbox labelText="With an icon" icon="icon-note" defaultChecked />
        <Checkbox labelText="Small" size="small" />
        <Checkbox labelText="Disabled" disabled checked readOnly />
      </div>
      <div className="kit-stack">
        <Switch labelText="Order updates" checked={on} onChange={(event) => setOn(event.target.checked)} />
        <Switch labelText="Off" />
        <Switch labelText="Disabled" disabled />
      </div>
      <RadioGroup
        legend="Pay with"
        value={card}
        onChange={setCard}
        options={[
          { value: 'visa', label: 'Card ending in 4242' },
          { value: 'cash', label: 'Cash at the door' },
          { value: 'none', label: 'House account', disabled: true },
        ]}
      />
    </div>
  );
}

export function Steppers() {
  // Both sizes show this one count, so a click in either changes the two together. From 1, one
  // click on minus gives 0 and disables both minus buttons, which keeps the count from going
  // negative; there is no upper limit.
  const [count, setCount] = useState(1);
  return (
    <div className="kit-row">
      {[false, true].map((isSmall) => (
        <QuantityStepper key={String(isSmall)} small={isSmall}>
          <StepButton
            icon="icon-minus"
            aria-label="One less"
            disabled={count === 0}
            onClick={() => setCount(count - 1)}
          />
          {count}
          <StepButton icon="icon-plus" aria-label="One more" onClick={() => setCount(count + 1)} />
        </QuantityStepper>
      ))}
      <OverlaySelect aria-label="Weight of the ham" defaultValue="" placeholder="Select A Weight" options={options}>
        <span className="kit-button" data-variant="outline">
          Select A Weight
        </span>
      </OverlaySelect>
    </div>
  );
}
