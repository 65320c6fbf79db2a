/*
 * Renders the editable lines as one table with a body for each department, together with the
 * control that allows substitutions for all lines. The groups hold line numbers instead of items,
 * so each `EditLine` finds its own line and reacts to its changes. While amounts are calculated,
 * the table stays in place and its wrapper is only marked for styling.
 */
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { useStackedRows } from '../../../../shared/hooks/shopState';
import { useIncrementalGroups } from '../../../../shared/hooks/useIncrementalGroups';
import { Checkbox, Switch } from '../../../../shared/kit/Checkbox';
import { HelpTip } from '../../../../shared/kit/HelpTip';
import { VisuallyHidden } from '../../../../shared/kit/VisuallyHidden';
import { useServices } from '../../../../shell/services';
import { EditLine } from './EditLine';
import type { ModifiedLines } from './modifiedLines';
import type { OrderEdit } from './orderEdit';
import './EditLines.css';
import { texts } from './texts';

interface EditLinesProps {
  edit: OrderEdit;
  /** On phones notes and substitutions are edited separately from quantities. */
  isEditingNotes: boolean;
}

/** Editable lines by department. */
export const EditLines = observer(function EditLines({ edit, isEditingNotes }: EditLinesProps) {
  const { mobileService } = useServices();
  const { isMobile } = mobileService;
  const { lines } = edit;
  const groups = useIncrementalGroups(lines.groups);
  const isStacked = useStackedRows();
  // Must stay below the hooks, because React needs them in the same order on each render, even
  // when there are no lines.
  if (!lines.groups.length) return null;
  // Phones get no table header, so the switch for all lines stands above the table, and only in
  // the notes mode. The department heading spans six columns: two under the product heading, then
  // substitution, price, quantity and total.
  return (
    <DimmedWhileCalculating edit={edit}>
      {isMobile ? isEditingNotes && <AllSubstitutions lines={lines} /> : null}
      <table className="edit-lines" data-stacked={isStacked || undefined}>
        {!isMobile && (
          <thead>
            <tr>
              <th scope="col" colSpan={2}>
                {texts.product}
              </th>
              <th scope="col">
                <AllSubstitutions lines={lines} />
              </th>
              <th scope="col">{texts.price}</th>
              <th scope="col">{texts.quantity}</th>
              <th scope="col">{texts.total}</th>
            </tr>
          </thead>
        )}
        {groups.map(({ name, items: numbers }) => (
          <tbody key={name}>
            <tr>
              <th scope="rowgroup" colSpan={6}>
                {name}
              </th>
            </tr>
            {numbers.map((number) => (
              <EditLine key={number} edit={edit} number={number} isEditingNotes={isEditingNotes} />
            ))}
          </tbody>
        ))}
      </table>
    </DimmedWhileCalculating>
  );
});

/** Dims the previous amounts while new ones are calculated. */
const DimmedWhileCalculating = observer(function DimmedWhileCalculating({
  edit,
  children,
}: {
  edit: OrderEdit;
  children: ReactNode;
}) {
  // `|| undefined` removes the attribute when both flags are false. React would otherwise write
  // the text "false", and a selector for the bare attribute would still match.
  return <div data-calculating={edit.isCalculating || edit.hasStaleTotals || undefined}>{children}</div>;
});

const AllSubstitutions = observer(function AllSubstitutions({ lines }: { lines: ModifiedLines }) {
  const { mobileService } = useServices();
  // Shared by the switch and the checkbox, so both act on the same state.
  const controlProps = { checked: lines.allowAllSubstitutions, onChange: () => lines.toggleAllowAllSubstitutions() };
  if (mobileService.isMobile) return <Switch {...controlProps} labelText={texts.allowSubstitutionCart} />;
  // Screen readers get the longer text, while the short one is visible and hidden from them.
  const label = (
    <>
      <VisuallyHidden>{texts.substitutionForAllItems}</VisuallyHidden>
      <span aria-hidden="true">{texts.substitution}</span>
    </>
  );
  return (
    <span className="edit-all-substitutions">
      <Checkbox {...controlProps} size="small" labelText={label} />
      <HelpTip label={texts.substitution}>{texts.substitutionHelp}</HelpTip>
    </span>
  );
});
