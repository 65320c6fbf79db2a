import { observer } from 'mobx-react-lite';
import { Button } from '../../../shared/kit/Button';
import type { DialogProps } from '../../../shared/modals/modals';
import type { Id } from '../../../shared/records/common';
import { TlExpressEntry } from './TlExpressEntry';
import './TlExpressModal.css';
import { texts } from './texts';
import type { EntryStep } from './tlExpressModalService';

/** `TlExpressEntry` as a dialog. */
export const TlExpressModal = observer(
  ({ initialStep, orderId, dismiss }: DialogProps & { initialStep?: EntryStep; orderId?: Id }) => (
    <div id="tlExpressModal">
      <Button
        variant="plain"
        round
        iconBefore="icon-close"
        aria-label={texts.aria.modalClose}
        autoFocus
        onClick={() => dismiss()}
      />
      <TlExpressEntry initialStep={initialStep} orderId={orderId} onSuccessRedirect={dismiss} />
    </div>
  ),
);
