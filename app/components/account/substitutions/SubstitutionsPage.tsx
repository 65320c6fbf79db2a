/*
 * Shows the shopper's general substitution setting and, below it, a table of product notes grouped
 * by category. The general setting comes from the auth user and is written back through
 * auth.update, with a local pending value covering the time between click and reply. The table
 * reads the grouped entries of ItemComments and hands each one to ItemCommentRows. It is left out
 * when no entry belongs to a category.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Checkbox, Switch } from '../../../shared/kit/Checkbox';
import { Table } from '../../../shared/kit/Table';
import { useServices } from '../../../shell/services';
import { ItemCommentRows } from './ItemCommentRows';
import { ItemComments } from './itemComments';
import './SubstitutionsPage.css';
import { texts } from './texts';

/** Substitution settings: the general one, and those of single products. */
export const SubstitutionsPage = observer(function SubstitutionsPage() {
  const { analytics, auth, errorModalService, get, mobileService } = useServices();
  const categories = Object.entries(get(ItemComments).categorizedItemComments);
  const { isMobile } = mobileService;
  // A missing user or an unset value counts as not allowed.
  const saved = Boolean(auth.user?.always_allow_substitution);
  /** The selected value while the request is pending. */
  const [pendingValue, setPendingValue] = useState<boolean>();
  // Both components receive the same props below, so they have to stay interchangeable.
  const Choice = isMobile ? Switch : Checkbox;

  // Handles a rejection itself, which is why onChange can drop the promise with void.
  async function updateGlobalSubstitutions(always_allow_substitution: boolean) {
    analytics.logEvent('account substitutions', 'submit');
    setPendingValue(always_allow_substitution);
    try {
      await auth.update({ always_allow_substitution });
    } catch {
      void errorModalService.showMessage();
    } finally {
      // Runs after success and failure alike: the control is enabled again and shows what
      // auth.user holds, so a rejected choice disappears without an explicit rollback.
      setPendingValue(undefined);
    }
  }

  return (
    <div className="substitutions">
      <h2>{texts.globalPreferences}</h2>
      <p>{texts.substitutionInstructions}</p>
      <Choice
        labelText={texts.allowSubstitution}
        checked={pendingValue ?? saved}
        disabled={pendingValue !== undefined}
        onChange={({ target }) => void updateGlobalSubstitutions(target.checked)}
      />
      {categories.length > 0 && (
        <Table>
          <thead>
            <tr>
              <th scope="col" colSpan={isMobile ? 2 : 1}>
                {texts.productName}
              </th>
              {!isMobile && <th scope="col">{texts.allowSubstitution}</th>}
            </tr>
          </thead>
          {categories.map(([category, comments]) => (
            <tbody key={category}>
              <tr>
                <th scope="rowgroup" colSpan={2}>
                  {category}
                </th>
              </tr>
              {comments.map((comment) => (
                <ItemCommentRows key={comment.id} comment={comment} />
              ))}
            </tbody>
          ))}
        </Table>
      )}
    </div>
  );
});
