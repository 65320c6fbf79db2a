import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Checkbox, Switch } from '../../../shared/kit/Checkbox';
import { Table } from '../../../shared/kit/Table';
import { useServices } from '../../../shell/services';
import { ItemCommentRows } from './ItemCommentRows';
import { ItemComments } from './itemComments';
import './SubstitutionsPage.css';
import { texts } from './texts';

/** Whether other products may come in place of those that are out: in general, and for single ones. */
export const SubstitutionsPage = observer(function SubstitutionsPage() {
  const { analytics, auth, errorModalService, get, mobileService } = useServices();
  const categories = Object.entries(get(ItemComments).categorizedItemComments);
  const { isMobile } = mobileService;
  const saved = Boolean(auth.user?.always_allow_substitution);
  /** Shows while the server hasn't answered yet. */
  const [chosen, choose] = useState<boolean>();
  const Choice = isMobile ? Switch : Checkbox;

  async function updateGlobalSubstitutions(always_allow_substitution: boolean) {
    analytics.logEvent('account substitutions', 'submit');
    choose(always_allow_substitution);
    try {
      await auth.update({ always_allow_substitution });
    } catch {
      void errorModalService.showMessage();
    } finally {
      choose(undefined);
    }
  }

  return (
    <div className="substitutions">
      <h2>{texts.globalPreferences}</h2>
      <p>{texts.substitutionInstructions}</p>
      <Choice
        labelText={texts.allowSubstitution}
        checked={chosen ?? saved}
        disabled={chosen !== undefined}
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
