/*
 * Shows the current membership message in the one section it is meant for. Pages place several of
 * these, and each compares its own placement with that of the shared message.
 */
import { observer } from 'mobx-react-lite';
import { Alert } from '../../../shared/kit/Alert';
import { Button } from '../../../shared/kit/Button';
import { useServices } from '../../../shell/services';
import { MembershipMessages, type MessagePlacement } from '../express/messages';
import { texts } from './texts';

/** Success message, shown in the section that it belongs to. */
export const Message = observer(function Message({ placement }: { placement: MessagePlacement }) {
  const messages = useServices().get(MembershipMessages);
  const { current } = messages;
  // Also covers the case without a message, as `undefined` differs from each placement; below,
  // `current` is therefore defined.
  if (current?.placement !== placement) return null;
  return (
    <Alert type="success" live>
      <strong>{current.title}</strong> {current.message}{' '}
      <Button variant="link" onClick={() => messages.dismissMessage()}>
        {texts.dismiss}
      </Button>
    </Alert>
  );
});
