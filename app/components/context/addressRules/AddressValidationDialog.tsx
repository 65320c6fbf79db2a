/*
 * Shows the entered address with the recommended ones and closes with the address that the shopper
 * confirms. The entered address is brought into the shape of a recommendation, so that one state
 * and one way of rendering serve both kinds. If the address isn't valid, no choice is offered and
 * confirming returns what was entered. Going back to edit dismisses the dialog without a result
 * and broadcasts the original address instead.
 */
import { observer } from 'mobx-react-lite';
import { type ReactNode, useState } from 'react';
import { telephone } from '../../../shared/filters/text';
import { Button } from '../../../shared/kit/Button';
import { Radio } from '../../../shared/kit/Checkbox';
import { DialogBody, DialogButtons, DialogHeader } from '../../../shared/kit/Dialog';
import type { DialogProps } from '../../../shared/modals/modals';
import type { UserAddress } from '../../../shared/records/user';
import { useServices } from '../../../shell/services';
import type { Recommendation } from './addressRules';
import type { AddressChoice } from './settleAddress';
import './AddressValidationDialog.css';
import { texts as allTexts } from './texts';

type Props = AddressChoice & DialogProps<UserAddress>;

/**
 * The parts that a choice can replace. Whatever else the address holds is taken over from
 * `original`.
 */
const ADDRESS_FIELDS = ['address1', 'address2', 'address3', 'city', 'postal_code', 'province'] as const;

/** Asks the shopper to choose between the entered address and the server's suggestions. */
export const AddressValidationDialog = observer(function AddressValidationDialog({
  original,
  recommended,
  isValid,
  close,
  dismiss,
}: Props) {
  const { rootScope } = useServices();
  const texts = allTexts.addressValidation;
  // No part has `changed` set, so `AddressLines` marks nothing in the entered address.
  const entered = Object.fromEntries(
    ADDRESS_FIELDS.map((field) => [field, { value: original[field] }]),
  ) as Recommendation;
  // The first recommendation is preselected. The entered address is selected if the address isn't
  // valid or the list of recommendations is empty.
  const [selected, select] = useState((isValid && recommended[0]) || entered);
  // `entered` is a new object on each render, while the state keeps the one from an earlier
  // render, so comparing these two would fail. The selection therefore counts as entered when it
  // is none of the recommended objects.
  const isEntered = !recommended.includes(selected);

  function edit() {
    rootScope.broadcast('editAddressItem', { initialAddress: original });
    dismiss();
  }

  function confirm() {
    // A part that the selection lacks is skipped and keeps its entered value. If `Apt 4` was
    // entered as `address2` and the recommendation has no such field, `Apt 4` stays. If the field
    // is there with another value, that value replaces it.
    const chosen = ADDRESS_FIELDS.flatMap((field) => (selected[field] ? [[field, selected[field].value]] : []));
    close({ ...original, ...Object.fromEntries(chosen) });
  }

  // The shared `name` joins the radio buttons of both fieldsets into one group. The entered
  // address needs no key, because it isn't rendered from a list.
  const renderOption = (address: Recommendation, isChosen: boolean, key?: number) => (
    <Radio
      key={key}
      name="validated-address"
      labelText={<AddressLines address={address} />}
      checked={isChosen}
      onChange={() => select(address)}
    />
  );

  return (
    <div className="address-validation">
      <DialogHeader onClose={() => dismiss()} closeLabel={allTexts.aria.modalClose}>
        {texts.validateModalHeading}
      </DialogHeader>
      <DialogBody>
        {isValid ? (
          <>
            <h2>{texts.heading}</h2>
            <fieldset>
              <legend>{texts.recommended}</legend>
              {recommended.map((address, index) => renderOption(address, address === selected, index))}
            </fieldset>
            <hr />
            <fieldset>
              <legend>{texts.original}</legend>
              {renderOption(entered, isEntered)}
            </fieldset>
          </>
        ) : (
          <>
            <h2>{texts.couldNotValidate}</h2>
            <AddressLines address={entered} />
            <p>{texts.disclaimer}</p>
          </>
        )}
      </DialogBody>
      <DialogButtons>
        <Button variant="outline" onClick={edit}>
          {texts.goBackAndEdit}
        </Button>
        <Button onClick={confirm}>{texts.confirm}</Button>
      </DialogButtons>
    </div>
  );
});

/** Marks the parts that differ from the entered address. */
const AddressLines = observer(function AddressLines({ address }: { address: Recommendation }) {
  const { auth } = useServices();
  // A part that is missing gives `undefined` and renders nothing. `{ value: 'Cary', changed: true
  // }` is marked, whereas a part that was changed to an empty value leaves no empty mark behind.
  const text = (field: keyof Recommendation): ReactNode => {
    const { value, changed } = address[field] ?? {};
    return value && changed ? <mark>{value}</mark> : value;
  };
  return (
    <span className="address-validation-lines">
      {(['address1', 'address2', 'address3'] as const).map((field) =>
        address[field]?.value ? <span key={field}>{text(field)}</span> : null,
      )}
      <span>
        {text('city')}, {text('province')} {text('postal_code')}
      </span>
      <span>{telephone(auth.user?.store?.phone_number)}</span>
    </span>
  );
});
