import { observer } from 'mobx-react-lite';
import { Markup } from '../../../shared/markup/Markup';
import { useServices } from '../../../shell/services';
import { getTermsAndConditions } from '../express/terms';

/** Terms for joining. Required next to each join button. */
export const Terms = observer(function Terms() {
  return (
    <small className="tl-express__disclaimer">
      <Markup html={getTermsAndConditions(useServices())} />
    </small>
  );
});
