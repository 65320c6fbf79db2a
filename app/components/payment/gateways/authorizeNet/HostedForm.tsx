/*
 * Posts a token to the payment provider so that its card form appears in an iframe, then listens
 * for that form's messages. `useProviderFields` controls the loading state through `draw`: the
 * listener is installed, the hidden form is submitted, and the first valid size ends the loading.
 * Later messages resize the frame or end the form through `onEnd`.
 */
import { observer } from 'mobx-react-lite';
import { useEffectEvent, useRef, useState } from 'react';
import { Button } from '../../../../shared/kit/Button';
import { useServices } from '../../../../shell/services';
import { ProviderContainer } from '../ProviderContainer';
import { texts } from '../texts';
import { useProviderFields } from '../useProviderFields';
import { useScrollIntoView } from '../useScrollIntoView';
import './HostedForm.css';

interface HostedFormProps {
  token: string;
  /** Id of the card to edit. Without it a new card is added. */
  card?: string;
  onShow?: () => void;
  /**
   * Gets true after a save. False stands for a cancellation, by the hosted form or by the button
   * shown during loading.
   */
  onEnd: (isSaved: boolean) => void;
  onFail: () => void;
}

/** Message from the hosted form, forwarded by the page `authorizeNetIFrameCommunicator`. */
interface HostedFormMessage {
  type?: string;
  action?: string;
  width?: string;
  height?: string;
}

/**
 * Accepts only whole numbers: "400" passes, while "100%" and a missing value don't.
 */
const isSize = (text = '') => /^\d+$/.test(text);

/** Hosted form in an iframe. Its first size message means that it is loaded. */
export const HostedForm = observer(function HostedForm({ token, card, onShow, onEnd, onFail }: HostedFormProps) {
  const { config } = useServices();
  const form = useRef<HTMLFormElement>(null);
  const frame = useRef<HTMLIFrameElement>(null);
  // The frame has no extent until the hosted form tells its size.
  const [size, setSize] = useState({ width: '0', height: '0' });

  // The listener is installed once per `draw`, but this way it calls the `onEnd` of the latest
  // render.
  const handleEnd = useEffectEvent(onEnd);
  const { state } = useProviderFields({
    async draw(ready) {
      const { env, outsideHosts } = config;
      if (!form.current || !outsideHosts.authorizeNet) throw new Error('No host is configured for Authorize.Net');
      // The forwarding page may be served from the current origin or from that of `webUrl`, if one
      // is set.
      const origins = [window.location.origin, env.webUrl && new URL(env.webUrl).origin];
      const listen = ({ data, origin, source }: MessageEvent<HostedFormMessage | null>) => {
        // Only accept messages from a page within this iframe.
        const isTrusted =
          origins.includes(origin) && (source as Window | null)?.parent === frame.current?.contentWindow;
        // The sender is the communicator page, which sits inside the hosted form. Its parent must
        // therefore be the window of this iframe, not the shop's window.
        if (!isTrusted || data?.type !== 'authorizeNetCallback') return;
        const { action, width = '', height = '' } = data;
        if (action === 'resizeWindow' && isSize(width) && isSize(height)) {
          setSize({ width, height });
          ready();
        }
        if (action === 'cancel' || action === 'successfulSave') handleEnd(action === 'successfulSave');
      };
      // Must come before the submission, so that no message of the hosted form is missed.
      window.addEventListener('message', listen);
      // The form's `target` is the iframe's name, so the response loads there and the shop's page
      // stays. A token renewed later is only sent with another submission.
      form.current.submit();
      onShow?.();
      // `useProviderFields` gets this function to remove the listener again.
      return () => window.removeEventListener('message', listen);
    },
    onFail,
  });

  useScrollIntoView(frame, state === 'ready');

  // The path and the hidden `PaymentProfileId` both depend on `card` and must agree: an id goes
  // with `editPayment`, "new" with `addPayment`.
  const action = card ? 'editPayment' : 'addPayment';
  return (
    <>
      <form
        ref={form}
        hidden
        id="formAuthorizeNet"
        method="post"
        target="iframeAuthorizeNet"
        action={`${config.outsideHosts.authorizeNet}/customer/${action}`}
      >
        <input type="hidden" name="Token" value={token} />
        <input type="hidden" name="PaymentProfileId" value={card ?? 'new'} />
      </form>
      <ProviderContainer isLoading={state === 'loading'}>
        <iframe
          ref={frame}
          id="iframeAuthorizeNet"
          name="iframeAuthorizeNet"
          className="hosted-card-form"
          title={texts.addNewCard}
          {...size}
        />
      </ProviderContainer>
      {state === 'loading' && (
        <div className="gateway-buttons">
          <Button variant="outline" onClick={() => onEnd(false)}>
            {texts.cancel}
          </Button>
        </div>
      )}
    </>
  );
});
