import { observer } from 'mobx-react-lite';
import { Markup } from '../../../shared/markup/Markup';
import { useServices } from '../../../shell/services';
import { getTermsAndConditions } from '../express/terms';

/** What joining means: stands with each button that leads there. */
export const Terms = observer(function Terms() {
  return (
    <small className="tl-express__disclaimer">
      <Markup html={getTermsAndConditions(useServices())} />
    </small>
  );
});
