/*
 * Leads the shopper from sending a code through entering it to the success message. The dialog
 * holds the current stage, and the stage components move it on with setStage once their request
 * succeeds. The requests go through CustomerLink, while useRequest keeps the busy flag and error
 * text for display. How the dialog ends matters to its opener: dismiss makes the awaited result
 * reject, close lets it resolve.
 */
import { observer } from 'mobx-react-lite';
import { type FormEvent, type ReactNode, useState } from 'react';
import { getErrorText } from '../../../shared/forms/errorText';
import { getImageUrl } from '../../../shared/images/assets';
import { Button } from '../../../shared/kit/Button';
import { DialogBody, DialogHeader } from '../../../shared/kit/Dialog';
import { TextField } from '../../../shared/kit/TextField';
import type { DialogProps } from '../../../shared/modals/modals';
import { useServices } from '../../../shell/services';
import { texts as membershipTexts } from '../texts';
import { CustomerLink, type LinkStage } from './customerLink';
import './link.css';
import { TrelliscoLogo } from './TrelliscoLogo';
import { texts } from './texts';

interface CustomerLinkDialogProps extends DialogProps {
  startStage: LinkStage;
}

interface StageProps {
  setStage: (stage: LinkStage) => void;
}

/**
 * Both the submit handler and the button's disabled state depend on this exact length.
 */
const CODE_LENGTH = 6;

/** Links the shopper's Trellisco account. The shopper confirms it with a code sent by email. */
export const CustomerLinkDialog = observer(function CustomerLinkDialog(props: CustomerLinkDialogProps) {
  const { close, dismiss, startStage } = props;
  const { get } = useServices();
  // Read from the observable service during render, so the postpone button disappears if another
  // caller requires the link while the dialog is open.
  const { canLinkLater } = get(CustomerLink);
  // startStage only seeds the state; later changes of the prop have no effect. Starting at 'link'
  // skips the intro, so this dialog requests no code unless the shopper asks for another one.
  const [stage, setStage] = useState(startStage);
  const logo = getImageUrl('images/header-logo.svg');

  // Postponing closes the dialog instead of dismissing it, so callers awaiting the result carry on
  // as they do after a successful link.
  function linkLater() {
    get(CustomerLink).linkLater();
    close();
  }

  return (
    <>
      <DialogHeader onClose={() => dismiss()} closeLabel={texts.aria.modalClose}>
        <img src={logo} alt={texts.aria.brandLogo} height="28" />
      </DialogHeader>
      <DialogBody className="account-link">
        <div className="account-link-parties">
          <img src={logo} alt={texts.clientName} height="24" />
          <TrelliscoLogo width={96} alt={membershipTexts.trellisco.trellisco} />
        </div>
        {stage === '' && <IntroStage setStage={setStage} onLater={canLinkLater ? linkLater : undefined} />}
        {stage === 'link' && <CodeStage setStage={setStage} />}
        {stage === 'confirm' && (
          <>
            <h2>{texts.youreAllSet}</h2>
            <p role="alert">{texts.yourEmailConfirmed}</p>
            <Button fullWidth onClick={() => close()}>
              {texts.continueShopping}
            </Button>
          </>
        )}
      </DialogBody>
    </>
  );
});

/** Runs one request at a time and holds the error of the last one. */
function useRequest() {
  const [isBusy, setBusy] = useState(false);
  const [error, setError] = useState('');
  // Drops the call if a request is running. onSuccess runs inside the try, so an error it throws
  // is displayed like a failed request.
  async function run(request: () => Promise<unknown>, onSuccess: () => void) {
    if (isBusy) return;
    setBusy(true);
    setError('');
    try {
      await request();
      onSuccess();
    } catch (failure) {
      setError(getErrorText(failure));
    }
    // Reached after success and failure alike, because the catch doesn't rethrow.
    setBusy(false);
  }
  return { error, isBusy, run, clearError: () => setError('') };
}

/**
 * Rendered even when there is no error, so the alert region already exists when the text arrives
 * and screen readers can announce it.
 */
const ErrorLine = ({ children }: { children: ReactNode }) => (
  <p className="account-link-error" role="alert">
    {children}
  </p>
);

/**
 * onLater is undefined when the link can't be postponed, which hides the second button.
 */
const IntroStage = observer(function IntroStage({ setStage, onLater }: StageProps & { onLater?: () => void }) {
  const { auth, get, lang } = useServices();
  const { error, isBusy, run } = useRequest();
  const labels = texts.trellisco;
  const values = { retailer: texts.clientName, emailAddress: auth.user?.email };
  return (
    <>
      <h2>{labels.deliveryByTrellisco}</h2>
      <strong>{labels.linkExistingTrelliscoAccount}</strong>
      <p>{lang.templateAsString(labels.linkExistingTrelliscoAccountInstructions, values)}</p>
      <ErrorLine>{error}</ErrorLine>
      <Button
        fullWidth
        loading={isBusy}
        onClick={() =>
          void run(
            () => get(CustomerLink).sendLinkCode(),
            () => setStage('link'),
          )
        }
      >
        {texts.sendCodeNow}
      </Button>
      {onLater && (
        <Button variant="link" fullWidth onClick={onLater}>
          {texts.linkAccountLater}
        </Button>
      )}
    </>
  );
});

const CodeStage = observer(function CodeStage({ setStage }: StageProps) {
  const { auth, get, lang } = useServices();
  const link = get(CustomerLink);
  // Checking and resending are tracked apart, so a resend in progress doesn't disable the submit
  // button, and each can clear the other's error.
  const linking = useRequest();
  const sending = useRequest();
  // Holds digits only, since onChange strips the rest: '12a 34' becomes '1234', still two digits
  // short of a submit.
  const [code, setCode] = useState('');
  const [message, setMessage] = useState('');

  // Clears the feedback of an earlier resend first. The form is noValidate, so the length is
  // checked here: five digits send nothing.
  function submit(event: FormEvent) {
    event.preventDefault();
    setMessage('');
    sending.clearError();
    if (code.length === CODE_LENGTH)
      void linking.run(
        () => link.verifyLinkCode(code),
        () => setStage('confirm'),
      );
  }

  // The shared error line prefers linking.error, so an old one must be cleared or it would hide a
  // failure of this resend.
  function resend() {
    setMessage('');
    linking.clearError();
    void sending.run(
      () => link.sendLinkCode(),
      () => setMessage(texts.emailResent),
    );
  }

  return (
    <>
      <h2>{texts.linkAccount}</h2>
      <p>{lang.templateAsString(texts.codeHasBeenSent, { emailAddress: auth.user?.email })}</p>
      <form noValidate onSubmit={submit}>
        <TextField
          name="tl_code"
          inputMode="numeric"
          autoComplete="one-time-code"
          required
          label={texts.enterCode}
          hideLabel
          placeholder={texts.enterCode}
          value={code}
          onChange={({ target }) => setCode(target.value.replace(/\D/g, ''))}
        />
        <ErrorLine>{linking.error || sending.error}</ErrorLine>
        {message && <p role="alert">{message}</p>}
        <Button type="submit" fullWidth loading={linking.isBusy} disabled={code.length !== CODE_LENGTH}>
          {linking.isBusy ? texts.linkingAccount : texts.linkAccount}
        </Button>
      </form>
      <Button variant="link" fullWidth disabled={sending.isBusy} onClick={resend}>
        {texts.didntGetEmail}
      </Button>
    </>
  );
});
